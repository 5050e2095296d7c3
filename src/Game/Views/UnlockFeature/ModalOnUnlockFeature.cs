namespace UnlockFeature;

/// <summary>Celebrates a feature that has just opened.</summary>
public sealed class ModalOnUnlockFeature : ModalFrame
{
    readonly Image _icon;
    readonly FigureImage _hero;
    readonly EffectImage _shine;
    readonly Label _content;

    public ModalOnUnlockFeature() : base(GetLocalizedString("unlock_feature_title"))
    {
        var stage = Body.Add(new Widget().Sized(Width, 400));
        _shine = stage.Add(new EffectImage().Anchored(0.32f, 0.1f, 10, 10));
        _hero = stage.Add(new FigureImage("hero_101") { Zoom = 1.25f }.Anchored(0.32f, 0, 10, 10, 0, 20));
        var plate = stage.Add(new Image("ui/plate-neutral").Anchored(0.7f, 0.5f, 260, 260));
        _icon = plate.Add(Pieces.Inside(new Image { KeepShape = true }, 0.8f));
        _content = Body.Add(new Label(Styles.Name) { Align = Align.Center, Wraps = true }.Sized(Width - 60, 130));
    }

    public override Task Initialize(object?[] args)
    {
        try
        {
            var feature = (FeatureType)args[0]!;
            _icon.Sprite = Art.Sprite($"features/{feature}");
            _hero.Puppet.Play("cheer", completed: () =>
            {
                _hero.Puppet.Play("idle", loop: true);
                _content.Text = GetLocalizedString(UnlockFeatureService.ContentKey(feature));
            });
        }
        catch (Exception error)
        {
            LogHelper.LogError($"[UNLOCK FEATURE] Wrong param feature type! Error={error.Message}");
        }
        return Task.CompletedTask;
    }

    public override void DidPushEnter(object?[] args)
    {
        AudioUtil.PlaySfx(AudioClipName.congratulation);
        _shine.Effect.Start("level-up");
    }
}
