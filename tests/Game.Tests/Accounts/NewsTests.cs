using Reminders;
using VelFirebase;

namespace Accounts;

/// <summary>What the game hears from outside, and what it tells.</summary>
public sealed class NewsTests : GameTest
{
    [Fact]
    public void The_desktop_reminds_only_who_wants_it_and_only_while_he_looks_elsewhere()
    {
        Boot.Application.Focus(false);
        Assert.Empty(Game.Reminders);
        Boot.Application.Focus(true);

        PlayerService.SettingService.ChangeReminders(true);
        Gates.OpenAll();
        var torches = PlayerService.MiniGameService.Torches;
        PlayerService.MoneyService.SetMoney(MoneyType.mini_game_torch, BigNumber.Normal(torches.GetMaxKey() - 3));
        Boot.Application.Focus(false);
        Assert.Equal([102, 103, 104, 105, 106], Game.Reminders.Keys.Order());
        Assert.Equal([3, 5, 7], new[] { 104, 105, 106 }.Select(id => Game.Reminders[id].Delay.Days));
        Assert.Equal(torches.GetRemainTimeToRegenKey() + 2 * torches.GetKeyRegenTime(), Game.Reminders[103].Delay);
        Assert.Equal(PlayerService.IdleRewardService.GetIdleTimeMax(), Game.Reminders[102].Delay.TotalSeconds, 60.0);
        Assert.DoesNotContain(Game.Reminders.Values, reminder => reminder.Title.Contains('#') || reminder.Text.Contains('#') || reminder.Text.Contains("{0}"));
        Boot.Application.Focus(true);
        Assert.Empty(Game.Reminders);
    }

    [Theory]
    [InlineData("1.1.1", "1.1.01", false)]
    [InlineData("1.1.01", "1.1.02", true)]
    [InlineData("1.2.0", "1.1.9", false)]
    [InlineData("", "1.1.01", true)]
    [InlineData("1.1.1", "soon", false)]
    [InlineData("1.1.1", "9.1", false)]
    [InlineData("1.1.1", "9.1.-1", false)]
    public void A_version_is_too_old_when_the_operator_names_a_newer_one(string installed, string remote, bool isOld) =>
        Assert.Equal(isOld, VelFirebaseRemoteConfig.GetBundleCode(remote) > VelFirebaseRemoteConfig.GetBundleCode(installed));

    [Fact]
    public void First_steps_are_told_once_each()
    {
        for (int i = 0; i < 7; i++) PlayerService.CampaignService.OnStageClear();
        Game.Reopen();
        Assert.Equal(["af_first_open", .. Enumerable.Range(1, 5).Select(stage => $"af_complete_stage_{stage}")], Game.Attribution.Events.Select(told => told.Name));
    }
}
