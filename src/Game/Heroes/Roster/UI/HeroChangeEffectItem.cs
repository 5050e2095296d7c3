namespace Player;

/// <summary>A button for one of a hero's effects: a light, which is on if the effect is unlocked, and an icon or a note.</summary>
public abstract class HeroChangeEffectItem : BaseButtonUI
{
    static readonly Sprite s_lock = Art.Sprite("icons/lock");

    readonly Image _glow, _iconEffect;
    readonly Label _note;

    protected HeroChangeEffectItem(Image light) : base("ui/pill")
    {
        this.Sized(124, 82);
        _glow = Add(new Image("fx/glow") { Tint = Palette.Accent }.Anchored(0, 0.5f, 260, 260, -4));
        _glow.Object.SiblingIndex = 0;
        _iconEffect = Add(new Image { KeepShape = true }.Anchored(1, 0.5f, 56, 56, -50));
        _note = Add(Pieces.Text(Styles.Name with { Size = 34, Color = Palette.Quiet }, align: Align.Center).Anchored(1, 0.5f, 90, 48, -48));
        Light = Add(light);
    }

    public EffectData Effect { get; private set; }

    /// <summary>What the player has the effect for.</summary>
    public string Reason { get; protected set; } = "";

    protected Image Light { get; }

    /// <param name="note">Text instead of the icon; empty for none.</param>
    protected void Show(in EffectData effect, bool isUnlocked, string note = "")
    {
        Effect = effect;
        _glow.Visible = isUnlocked;
        _iconEffect.Sprite = isUnlocked
            ? LoadSpriteService.LoadMasteryNodeIcon(effect.effectType, (StatType)effect.effectTargetId)
            : s_lock;
        _iconEffect.Visible = note.Length == 0;
        _note.Text = note;
    }

    /// <summary>Animates an effect that has just been unlocked.</summary>
    public void Celebrate()
    {
        Light.Punch(0.4f, 0.4f);
        _iconEffect.PopIn(0.15f, 0.3f);
    }
}

/// <summary>An effect on the whole company, shown with a lamp.</summary>
public sealed class HeroChangeOwnedEffectItem() : HeroChangeEffectItem(new Image().Anchored(0, 0.5f, 66, 88, -8, 4))
{
    /// <param name="isNext">Whether this is the first effect that is still locked.</param>
    public void Show(HeroOwnedEffectLevelCsv row, bool isUnlocked, bool isNext)
    {
        Show(row.effect, isUnlocked, isUnlocked ? "" : $"{row.ownedEffectLevel}");
        Reason = GetLocalizedString("from_hero_level_x", row.ownedEffectLevel);
        Light.Sprite = Art.Sprite($"ui/wave-{(isUnlocked ? "on" : isNext ? "now" : "off")}");
    }
}

/// <summary>The effect of the hero's latest ascension. Before the first ascension, its effect is shown as locked.</summary>
public sealed class HeroChangeAscensionEffectItem : HeroChangeEffectItem
{
    static readonly Color s_dark = Color.Lerp(Color.White, Palette.Ink, 0.7f);

    readonly Label _starLevel;

    public HeroChangeAscensionEffectItem() : base(new Image("icons/star").Anchored(0, 0.5f, 92, 92, -8)) =>
        _starLevel = Light.Add(Pieces.Text(Styles.Count with { Size = 30 }, align: Align.Center).Fill(0, 6));

    public void Show(HeroAscensionConfigCsv row, bool isUnlocked)
    {
        Show(row.effect, isUnlocked);
        Reason = isUnlocked ? GetLocalizedString("owned_effect") : GetLocalizedString("from_hero_level_x", row.nextLevel);
        Light.Tint = isUnlocked ? Color.White : s_dark;
        _starLevel.Text = isUnlocked ? $"{row.starLevel}" : "";
    }
}
