/*
 * Checks what the game tells the world outside. Losing the focus schedules reminders and regaining
 * it cancels them, and the test's desk collects them in Game.Reminders. Events arrive in
 * Game.Analytics and Game.Attribution, which belong to the installation and not to one run. They
 * therefore keep their contents when the game is reopened, and a report that is repeated at the
 * next start would show up.
 */
using Booster;
using Tutorial;
using VelFirebase;

namespace Accounts;

/// <summary>Reminders, the check for a newer version, and reports to analytics.</summary>
public sealed class NewsTests : GameTest
{
    [Fact]
    public void Reminders_come_only_if_switched_on_and_only_in_the_background()
    {
        // Reminders are off in a new game, so the background alone must not schedule any.
        Boot.Application.Focus(false);
        Assert.Empty(Game.Reminders);
        Boot.Application.Focus(true);

        PlayerService.SettingService.ChangeReminders(true);
        Gates.OpenAll();
        var torches = PlayerService.MiniGameService.Torches;
        // With three torches missing, the last one comes after the rest of the current wait and
        // two full ones, which is the delay expected for reminder 103.
        PlayerService.MoneyService.SetMoney(MoneyType.mini_game_torch, BigNumber.Normal(torches.GetMaxKey() - 3));
        Boot.Application.Focus(false);
        Assert.Equal([102, 103, 104, 105, 106], Game.Reminders.Keys.Order());
        Assert.Equal([3, 5, 7], new[] { 104, 105, 106 }.Select(id => Game.Reminders[id].Delay.Days));
        Assert.Equal(torches.GetRemainTimeToRegenKey() + 2 * torches.GetKeyRegenTime(), Game.Reminders[103].Delay);
        Assert.Equal(PlayerService.IdleRewardService.GetIdleTimeMax(), Game.Reminders[102].Delay.TotalSeconds, 60.0);
        // A "{0}" left in the text would be a placeholder that nobody filled.
        Assert.DoesNotContain(Game.Reminders.Values, reminder => reminder.Title.Contains('#') || reminder.Text.Contains('#') || reminder.Text.Contains("{0}"));
        Boot.Application.Focus(true);
        Assert.Empty(Game.Reminders);
    }

    /// <summary>
    /// Numbers are compared part by part, so 1.1.01 isn't newer than 1.1.1, and 1.1.9 is older than
    /// 1.2.0. A remote version that can't be read never counts as newer, whereas an empty installed
    /// one is older than any valid version.
    /// </summary>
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

    /// <param name="isLeft">Whether the player leaves the first lesson until it doesn't come again.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void Each_first_step_is_reported_once(bool isLeft)
    {
        // The lessons need a finished task, money to spend, and gear to wear.
        PlayerService.PlayerStatsService.CheatStatLevel(StatType.attack, 5);
        foreach (var money in new[] { MoneyType.gold, MoneyType.gem }) PlayerService.MoneyService.AddMoney(money, 1000);
        PlayerService.GearService.Weapons.Earn(101, 1);
        PlayerService.GearService.Armors.Earn(101, 1);
        var lessons = PlayerService.TutorialService;
        foreach (var chapter in new[] { TutorialFeatureType.item_tutorial, TutorialFeatureType.first_tutorial })
        {
            // Giving up once may not be enough, so the lesson is taught and left again until it
            // counts as completed.
            for (lessons.Teach(chapter); !lessons.IsTutorialCompleted(chapter);)
            {
                if (isLeft) Leave(chapter);
                else lessons.OnCompleteStep();
            }
        }
        // Seven stages are cleared, but only the first five have an event.
        for (int i = 0; i < 7; i++) PlayerService.CampaignService.OnStageClear();
        Game.Reopen();
        Assert.Equal(["af_first_open", "af_complete_tut", .. Enumerable.Range(1, 5).Select(stage => $"af_complete_stage_{stage}")], Game.Attribution.Events.Select(told => told.Name));

        void Leave(TutorialFeatureType chapter)
        {
            lessons.Teach(chapter);
            lessons.GiveUp();
        }
    }

    [Fact]
    public void Cheat_mode_reports_only_the_boosters()
    {
        PlayerService.IsCheating = true;
        PlayerService.MoneyService.AddMoney(MoneyType.gem, 5);
        for (int i = 0; i < 2; i++)
        {
            PlayerService.BoosterService.OnReceiveBooster(BoosterType.attack);
            // Lets the booster run out, so that the second one is received afresh. Even so, the
            // event comes once.
            PlayerService.BoosterService.UpdateRealTime((float)PlayerService.BoosterService.Config.Duration.TotalSeconds);
        }
        Assert.Equal("upgrade_power", Assert.Single(Game.Analytics.Events).Name);
        Assert.Empty(Game.Analytics.UserProperties);
    }
}
