/*
 * Draws one card of the forge as a button: the floor's picture with a foe at the top, the effect
 * in the middle, and below it whether the hero or the ring gets that effect. The constructor
 * builds all of this once from the card and its floor, and afterwards only IsSelected changes the
 * look. The page that deals the cards handles the clicks and sets IsSelected on every card, so a
 * card knows nothing of its neighbours.
 */
namespace Dungeons;

/// <summary>A card that the forge offers: its grade, its floor, and what it gives to the hero or the ring.</summary>
public sealed class DungeonRingCardElement : BaseButtonUI
{
    /// <summary>
    /// With a pitch of 352, three cards begin at 16, 368 and 720. The last one ends at 1064, which
    /// leaves the same margin of 16 in a width of 1080.
    /// </summary>
    const float Width = 344, Height = 800, Left = 16, Pitch = 352, Top = 880;
    const float Inset = 28, Inner = Width - 2 * Inset, PictureHeight = 232, GiftTop = 336, GiftHeight = 328, Chosen = 38, Foe = 0.56f, Resting = 0.45f;
    static readonly TextStyle s_value = new(58, Weight.Bold, Palette.Text);

    readonly Image _gift, _goldGift, _selection;
    readonly int _place;

    /// <param name="place">Position from the left, beginning with 0.</param>
    /// <param name="isSwept">Whether the run has no fights, so that a card for the hero helps nobody.</param>
    public DungeonRingCardElement(RingDungeonCardData card, int place, DungeonRingModeDetailCsv floor, bool isSwept) : base("ui/modal")
    {
        (Card, _place) = (card, place);
        this.Named($"card_{place}");
        var effect = card.CardEffect.ToEffectData();
        bool isForRing = card.CardType == RingDungeonEnhanceType.enhance_reward;
        // Such a card is only dimmed and labelled differently. It can still be chosen like the
        // others.
        bool rests = isSwept && !isForRing;

        var window = Add(new PictureWindow(floor.Picture).At(Inset - 4, 26, Inner + 8, PictureHeight));
        // The first type of foe stands for the whole floor, so the list needs at least one entry.
        var foe = new FigureImage(GameplayConstant.Enemy(floor.enemyTypes[0])) { Zoom = Foe, FacesLeft = true };
        window.AddBefore(foe.StandOnEdge(0.5f, 0, 22));
        Add(Pieces.Text(Styles.Name, floor.Name, Align.Center).At(12, 270, Width - 24, 50));

        _gift = Add(Pieces.Row().At(Inset, GiftTop, Inner, GiftHeight));
        // Covers the same area as _gift. The setter of IsSelected shows one of the two and hides
        // the other.
        _goldGift = Add(Pieces.Row(isInLight: true).At(Inset, GiftTop, Inner, GiftHeight));
        Add(new Image(effect.GetIcon().Fine) { KeepShape = true, Alpha = rests ? Resting : 1 }.At(Width / 2 - 60, GiftTop + 26, 120, 120));
        Add(Pieces.Text(rests ? s_value with { Color = Palette.Quiet } : s_value, effect.GetShortValue(), Align.Center).At(Inset, GiftTop + 158, Inner, 72));
        Add(Pieces.Text(Styles.Body, effect.GetShortName(), Align.Center).At(Inset, GiftTop + 232, Inner, 44));

        var target = Add(new Stack { Horizontal = true, Gap = 12, FitWidth = true, Pivot = new(0.5f) }.At(Width / 2, 694, 0, 60));
        var whom = isForRing ? Art.Sprite("icons/ring") : LoadSpriteService.LoadHeroIcon(PlayerService.HeroService.GetHeroUsing());
        target.Add(new Image(whom) { KeepShape = true }.Sized(60, 60));
        string use = GetLocalizedString(isForRing ? "ring_effects" : rests ? "hero_rests" : "dungeon_effects");
        target.Add(new Label(Styles.Body with { Color = Palette.Quiet }, use) { FitWidth = true }.Sized(0, 60));

        Add(new Image(LoadSpriteService.LoadTraitRarityIcon(card.CardEffectRarity)) { KeepShape = true }.At(0, 4, 72, 72));
        _selection = Add(new Image("ui/cell-select").Fill(-10, -10, -10, -10));
        // The setter also gives the card its position, so this call is needed even though nothing
        // is selected yet. It must follow the assignments of _gift, _goldGift, _selection and
        // _place, which it uses.
        IsSelected = false;
    }

    public RingDungeonCardData Card { get; }

    public bool IsSelected
    {
        set
        {
            _selection.Visible = _goldGift.Visible = value;
            _gift.Visible = !value;
            // Computed from constants each time, so setting the same value twice moves nothing. A
            // chosen card stands at 880 - 38 = 842.
            this.At(Left + Pitch * _place, Top - (value ? Chosen : 0), Width, Height);
        }
    }
}
