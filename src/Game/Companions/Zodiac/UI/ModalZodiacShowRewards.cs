/*
 * Presents the list of finds received as the first argument. Initialize fills the cells, picks the
 * best find and takes the large picture, the light and the note from it; DidPushEnter then starts
 * the effects and the sound. What is new is judged by the player's current star levels, so the
 * finds must already have been granted when this view opens.
 */
using Gacha;

namespace Zodiac;

/// <summary>What a look at the sky has found, with the best find shown large.</summary>
public sealed class ModalZodiacShowRewards : StageFrame
{
    const float ListTop = 790, Longest = 1.2f;

    readonly BestReward _best;
    readonly Label _note;
    readonly ModuleShowItemRewards _cells;

    public ModalZodiacShowRewards() : base(Palette.Accent, BestReward.Y)
    {
        _best = Stage.Add(new BestReward());
        _note = _best.Add(Pieces.Text(Styles.OnBattle with { Color = Palette.Quiet }, align: Align.Center).At(40, 676, 1000, 50));
        _cells = Stage.Add(new ModuleShowItemRewards { Pivot = new(0.5f, 1), TakesTouches = false, MakeCell = () => new GachaRewardUI() }
            .Across(ListTop, 0));
        var level = Stage.Add(new ProcessLevelDetailUI(isLarge: true).At(24, 1580, 1032, 46));
        level.ShowEye();
        var skip = Stage.Add(new Stack { Horizontal = true, Gap = 20, Along = 0.5f }.At(40, 1656, 1000, 60));
        skip.Add(new Label(Styles.Body) { FitWidth = true }.Sized(0, 60)).Text = GetLocalizedString("skip_sky");
        var sky = PlayerService.ZodiacService;
        // The switch writes to the service at once, and the main view reads the setting at each
        // look, so it takes effect from the next one.
        skip.Add(new SwitchButtonUI(sky.IsSkipAnim).Named("skip")).OnValueChange += sky.SetSkipAnim;
        Stage.Add(new GoOnNote().At(40, 1760, 1000, 60));
    }

    public override Task Initialize(object?[] args)
    {
        // Without a list of at least one find the view stays unfilled. The check also protects the
        // search for the best find, which needs an element.
        if (args is not [List<ResourceItem> { Count: > 0 } rewards, ..]) return Task.CompletedTask;
        var sky = PlayerService.ZodiacService;
        // Has to come before CellOf, which reaches into the cells made for this list.
        _cells.InitData(rewards, isShowPreview: false);
        for (int i = 0; i < rewards.Count; i++)
        {
            // A new star gets the mark and a known star its level. Other finds have no level and
            // stay as InitData made them.
            if (IsNew(rewards[i])) CellOf(i).MarkNew();
            else if (LevelOf(rewards[i]) is { } level) CellOf(i).Count = GetLocalizedString("lv_x", level);
        }
        // Compares the rank first and then whether the star is new, since true sorts above false.
        // On a full tie the earliest find wins.
        var best = rewards.MaxBy(reward => (RarityService.GetRank(reward), IsNew(reward)))!;
        CellOf(rewards.IndexOf(best)).Choose();
        _best.Show(best);
        Light.Color = BestReward.LightOf(best);
        // No level means that the best find is not a star at all; otherwise the note tells a new
        // star from one found again.
        _note.Text = LevelOf(best) is not { } brightness ? GetLocalizedString("zodiac_did_not_find_star")
            : IsNew(best) ? GetLocalizedString("zodiac_get_new_star") : GetLocalizedString("found_again", brightness);
        return Task.CompletedTask;

        // Null for anything but a star. A star missing from the player's collection counts as
        // having the default level.
        int? LevelOf(ResourceItem reward) =>
            reward.ResourceType != ResourceType.zodiac_star ? null
                : sky.GetPlayerStar(reward.ResourceId)?.Level ?? ZodiacConstant.STAR_LEVEL_DEFAULT;
        // Null never equals the default level, so finds other than stars are never new.
        bool IsNew(ResourceItem reward) => LevelOf(reward) == ZodiacConstant.STAR_LEVEL_DEFAULT;
    }

    /// <summary>Darker than usual, since this view's texts lie over the <see cref="SkyWheel"/>.</summary>
    public override float? Darkness => 0.93f;

    /// <summary>
    /// A cell's place is its index in the list of finds. The cast relies on MakeCell producing this
    /// type.
    /// </summary>
    GachaRewardUI CellOf(int place) => (GachaRewardUI)_cells.Object.Children[place].Widget!;

    public override void DidPushEnter(object?[] args)
    {
        base.DidPushEnter(args);
        _cells.Appear(Longest);
        _best.Appear();
        AudioUtil.PlaySfx(AudioClipName.congratulation);
    }
}
