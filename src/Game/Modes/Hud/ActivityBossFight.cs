namespace UI;

/// <summary>Shows the name of an entering boss in the dark, beside its eyes. Arguments: hero id, enemy type.</summary>
public sealed class ActivityBossFight : Activity
{
    const float Settling = 0.12f, Larger = 1.5f;
    /// <summary>Width of the side buttons, and the smallest size to which the letters shrink.</summary>
    const float Buttons = 126, Smallest = 54;

    static readonly TextStyle s_style = new(76, Weight.Bold, Color.Parse("#CFFFE8"), 6, null, 4);

    readonly Label _name;

    public ActivityBossFight()
    {
        TakesTouches = false;
        _name = Add(new Label(s_style, "") { IsInGameTime = true, Align = Align.Center }.Anchored(0, 0, 0, 100));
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
        var (place, room) = (Size / 2, Size.X - 2 * Buttons);
        if (entrance != null && battle != null)
        {
            place = battle.FromWorld(entrance.NamePlace);
            float eyes = battle.FromWorld(entrance.Eyes).X;
            room = (place.X < eyes ? eyes : Size.X - eyes) - Buttons - BossEnters.EyesWidth / 2;
        }
        _name.Style = s_style with { Size = Math.Clamp(s_style.Size * room / _name.FullWidth, Smallest, s_style.Size) };
        float width = _name.FullWidth;
        _name.SizeDelta = _name.SizeDelta with { X = width };
        // In a narrow window, the name may be wider than the room between the buttons.
        float left = Math.Max(Buttons, Math.Min(place.X - width / 2, Size.X - Buttons - width));
        // The name shrinks towards its outer end, away from the eyes.
        _name.Pivot = new(place.X < Size.X / 2 ? 0 : 1, 0.5f);
        _name.AnchoredPosition = place with { X = left + width * _name.Pivot.X };
        _name.Visible = true;
        Tween.Run(_name, "scale", Settling, t => _name.Object.Scale = new Vector2(Larger + (1 - Larger) * t));
        await Wait.Seconds(BossEnters.Leaps - BossEnters.Named, Lifetime);
        await UIService.CloseActivityAsync(this, playAnimation: false);
    }
}
