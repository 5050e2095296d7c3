/*
 * Builds the parts of a row once and lets SetData refill them, so that one widget can show
 * different players in turn. ModalLeaderboard uses it both for the cells of its recycling list and
 * for the player's own row below the list.
 */
using Campaign;

namespace Leaderboard;

/// <summary>A player's row on the leaderboard.</summary>
public sealed class LeaderboardItemUI : Widget
{
    readonly RankRow _row = new();
    readonly Label _playerLevel, _playerPower, _campaignStage;
    readonly Image _difficultyImage;

    public LeaderboardItemUI()
    {
        // ModalLeaderboard reads this size for the height of its cells, so it must be set before
        // any data arrives.
        this.Sized(_row.SizeDelta.X, _row.SizeDelta.Y);
        Add(_row.Fill());
        _row.Below.Add(Pieces.Tag(out _playerLevel).Sized(104, 34));
        _row.Below.Add(new Image("icons/lantern") { KeepShape = true }.Sized(36, 36));
        _playerPower = _row.Below.Add(Pieces.Text(Styles.Body).Sized(210, 38));
        _campaignStage = _row.Extras.Add(Pieces.Text(Styles.Name with { Weight = Weight.Bold }, align: Align.Right).Sized(330, 50));
        _difficultyImage = _row.Extras.Add(new Image().Sized(70, 70));
    }

    /// <param name="index">0 for the best player, -1 for one who is not on the board.</param>
    public LeaderboardItemUI SetData(int index, LeaderboardPlayerData player, bool isPlayer)
    {
        // The index counts from 0 and the rank from 1: the best player's 0 becomes 1, and -1 for
        // an unlisted player becomes 0.
        _row.Show(index + 1, player.PlayerName ?? "", isPlayer);
        _playerLevel.Text = GetLocalizedString("lv_x", player.PlayerLevel);
        _playerPower.Text = player.Power.GetValueTextInNormal(includeNormalType: false);
        _campaignStage.Text = CampaignHelper.GetLocalizeStage(player.CurrentStage);
        _difficultyImage.Sprite = LoadSpriteService.LoadLeaderboardIconDifficulty((int)CampaignHelper.GetHour(player.CurrentStage));
        return this;
    }
}
