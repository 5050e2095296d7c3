namespace UI;

/// <summary>A boss enters: its name stands in the dark beside its eyes. Arguments: hero id, enemy type.</summary>
public sealed class ActivityBossFight : Activity
{
    const float Settling = 0.12f, Larger = 1.5f;

    static readonly TextStyle s_style = new(76, Weight.Bold, Color.Parse("#CFFFE8"), 6, null, 4);

    readonly Label _name;

    public ActivityBossFight()
    {
        TakesTouches = false;
        _name = Add(Pieces.Text(s_style, "", Align.Center).Anchored(0, 0, 560, 100));
        _name.Visible = false;
    }

    public override Task Initialize(object?[] args)
    {
        _name.Text = GetLocalizedString($"enemy_name_{args[1]}");
        return Task.CompletedTask;
    }

    public override void DidShow(object?[] args) => Play().Forget();

    async Task Play()
    {
        var entrance = Scene.Find<BossEnters>();
        await Wait.Seconds(BossEnters.Named - (entrance?.Age ?? 0), Lifetime);
        var battle = Scene.Find<BattleWindow>(alsoInactive: true);
        var place = entrance != null && battle != null ? battle.FromWorld(entrance.NamePlace) : Size / 2;
        _name.AnchoredPosition = place with { X = Math.Clamp(place.X, _name.SizeDelta.X / 2, Size.X - _name.SizeDelta.X / 2) };
        _name.Visible = true;
        Tween.Run(_name, "scale", Settling, t => _name.Object.Scale = new Vector2(Larger + (1 - Larger) * t));
        await Wait.Seconds(BossEnters.Leaps - BossEnters.Named, Lifetime);
        await UIService.CloseActivityAsync(this, playAnimation: false);
    }
}
