/*
 * Draws one opponent or the player as a row with trophies, a chest for the first three places and
 * the pillow of the next league. The constructor reads everything once from the given entry and
 * the league's service, so the ranking creates new rows when its data changes. Afterwards only
 * RowsBelowPlace moves the row, by shifting its content while the widget keeps its place in the
 * list.
 */
namespace AngryGiant;

/// <summary>A row of the ranking, with the pillow of the league to which the place leads.</summary>
public sealed class UIEventAngryGiantRankElement : Widget
{
    /// <summary>
    /// The ranking's list takes its gap from Pitch minus Height, here 8, so a shift by one row
    /// lands exactly on the neighbouring place.
    /// </summary>
    public const float Height = 96, Pitch = Height + 8;
    const float Cup = 46, Trophies = 156, Gift = 84, Pillow = 108;

    /// <summary>Chests of the first three places.</summary>
    static readonly string[] s_gifts = ["icon_gacha_chest/mega", "icon_gacha_chest/large", "icon_gacha_chest/summon"];

    readonly RankRow _row;

    public UIEventAngryGiantRankElement(PlayerEventAngryGiantBot who)
    {
        this.Sized(ModalFrame.Width, Height);
        var league = PlayerService.EventAngryGiantService;
        var (next, promotion, rewards) = league.GetRankPositionData(who.RankNumber);
        string name = who.IsPlayer ? PlayerService.PlayerAuthService.GetPlayerName() : Translate("league", who.BotName);
        _row = Add(new RankRow().Show(who.RankNumber, name, who.IsPlayer).Fill());
        if (who.IsPlayer) _row.Face = LoadSpriteService.LoadHeroIcon(PlayerService.HeroService.GetHeroUsing());

        var cup = _row.Extras.Add(new Widget().Sized(Trophies, Height));
        cup.Add(new Image("icons/trophy") { KeepShape = true }.At(0, (Height - Cup) / 2 - 2, Cup, Cup));
        cup.Add(Pieces.Text(Styles.Value, $"{who.CurrentTrophy}").Fill(Cup + 8, 0, 0, 4));

        // Added for every place, even without a chest, so that the trophies and pillows of all
        // rows stay in line.
        var gift = _row.Extras.Add(new Widget().Sized(Gift, Gift));
        // Place 1 takes the chest at index 0 and place 3 the one at index 2. From place 4 on there
        // is none to click.
        if (who.RankNumber <= s_gifts.Length)
        {
            var chest = gift.Add(new Button().Fill().Named("gift"));
            chest.Add(new Image(s_gifts[who.RankNumber - 1]) { KeepShape = true }.Fill());
            chest.OnClick += () => UIService.ShowPreviewReward(rewards);
        }

        var pillow = _row.Extras.Add(new Image(LoadSpriteService.LoadAngryGiantRankIcon(next)) { KeepShape = true }.Sized(Pillow, Gift));
        // A place that keeps its league gets no arrow. The others point up or down.
        if (promotion == EventAngryGiantPromotion.maintain) return;
        string way = promotion == EventAngryGiantPromotion.promote ? "power/power_up_arrow" : "power/power_down_arrow";
        pillow.Add(new Image(way) { KeepShape = true }.Anchored(1, 0, 50, 50, -12, 16));
    }

    /// <summary>Number of rows by which this row is drawn below its place while the player's row climbs.</summary>
    public float RowsBelowPlace { set => _row.Fill(0, value * Pitch, 0, -value * Pitch); }
}
