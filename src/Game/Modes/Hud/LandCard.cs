using Campaign;

namespace UI;

/// <summary>A picture of a new land with its name, which hangs from the sign for a moment and then flies into it.</summary>
public sealed class LandCard : Widget
{
    const float PictureWidth = 550, PictureHeight = 320, Frame = 20;
    /// <summary>Scale of the land in the picture, and height of the sky that is cut off.</summary>
    const float Zoom = 0.54f, Sky = 175;
    const float PlaqueWidth = 540, PlaqueHeight = 96, HourHeight = 186, RopeAside = 150, Dropping = 0.2f, DropsFrom = 460, Small = 0.2f;
    static readonly TextStyle s_name = Styles.OnBattle with { Size = 46, Outline = 5 };

    readonly Widget _picture, _ropes;
    readonly Image _plaque;
    readonly EffectImage _light;
    readonly Label _name, _hour, _why;
    Widget? _land;
    Vector2? _place;

    public LandCard()
    {
        IsInGameTime = true;
        TakesTouches = false;
        this.Sized(PictureWidth + 2 * Frame, PictureHeight + 2 * Frame);
        _ropes = Add(new Widget().Fill());
        foreach (int side in new[] { -1, 1 }) _ropes.Add(new Image { Tint = Palette.Ink }.Anchored(0.5f, 1, 8, 60, side * RopeAside, 26));
        _picture = Add(new Widget { Clips = true }.Fill(Frame, Frame, Frame, Frame));
        Add(new Image("ui/land-frame").Fill());
        _plaque = Add(new Image("ui/plaque").Anchored(0.5f, 0, PlaqueWidth, PlaqueHeight, 0, 10));
        _light = Add(new EffectImage { IsInGameTime = true }.Fill());
        _name = _plaque.Add(Pieces.Text(s_name, "", Align.Center).Fill(40, 0, 40, 6));
        _hour = _plaque.Add(Pieces.Text(Styles.OnBattleSmall, "", Align.Center).At(40, 50, PlaqueWidth - 80, 34));
        _why = _plaque.Add(new Label(Styles.OnBattleSmall, GetLocalizedString("new_hour")) { Align = Align.Center, Wraps = true }.Fill(36, 90, 36, 14));
    }

    /// <summary>Draws the picture of the stage's land in advance.</summary>
    public void Prepare(int stage)
    {
        _land?.Object.Destroy();
        var land = Art.Sprite($"lands/{CampaignConfigData.GetBackground(stage)}");
        _land = _picture.Add(new Panorama(land) { Zoom = Zoom }.Fill(0, -Sky * Zoom));
        _name.Text = CampaignHelper.GetLocalizeLand(stage);
        bool isNewHour = _why.Visible = CampaignHelper.IsStartOfHour(stage);
        float height = isNewHour ? HourHeight : PlaqueHeight;
        _plaque.Anchored(0.5f, 0, PlaqueWidth, height, 0, 10 + (height - PlaqueHeight) / 2);
        _name.Style = isNewHour ? s_name with { Size = 38 } : s_name;
        _name.At(40, 0, PlaqueWidth - 80, isNewHour ? 58 : 90);
        _hour.Text = isNewHour ? CampaignHelper.GetLocalizeHour(stage) : "";
        Alpha = 1;
        Painter.OfWindow?.IsReady(this);
    }

    /// <summary>Lets the card drop in, and then fly away to the sign.</summary>
    /// <param name="sign">Offset from the middle of the card to the middle of the sign.</param>
    public Tween Play(Vector2 sign)
    {
        var place = _place ??= AnchoredPosition;
        AnchoredPosition = place + new Vector2(0, DropsFrom);
        Object.Scale = Vector2.One;
        Alpha = 0;
        _plaque.Visible = _ropes.Visible = true;
        Tween.Run(this, "drop", Dropping, t =>
        {
            Alpha = 1;
            AnchoredPosition = place + new Vector2(0, DropsFrom * (1 - t));
        }, Ease.BackOut, delay: LandReached.Drops);
        Tween.Run(this, "light", 0, _ => _light.Effect.Start("land-wakes"), delay: LandReached.Wakes);
        return Tween.Run(this, "leave", LandReached.Gone - LandReached.Leaves, t =>
        {
            _plaque.Visible = _ropes.Visible = false;
            AnchoredPosition = place + sign * t;
            Object.Scale = new Vector2(1 + (Small - 1) * t);
        }, Ease.QuadIn, delay: LandReached.Leaves + LandReached.Held);
    }
}
