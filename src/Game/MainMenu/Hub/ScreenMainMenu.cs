using Campaign;
using Kit;
using Messengers;
using Modes;
using VelBase.ViewNavigator;

namespace UI;

/// <summary>The screen on which the game is played: the battle above, the player's business below.</summary>
public sealed class ScreenMainMenu : Screen
{
    private readonly MainCurrencyUI _currency;
    private readonly CampaignLevelProgressUi _campaignLevelProgressUi;

    public ScreenMainMenu()
    {
        Add(new BattleWindow().Across(0, 890));
        _campaignLevelProgressUi = Add(new CampaignLevelProgressUi().Anchored(0.5f, 1, 448, 190, 0, -207));
        Add(Pieces.Sheet().Fill(-10, 886, -10, -40));
        _currency = Add(new MainCurrencyUI().Anchored(0.5f, 1, 522, 60, -137, -60));
    }

    public override async Task Initialize(object?[] args)
    {
        _currency.Initilize();
        _campaignLevelProgressUi.Initialize();
        this.Sub<FightBossMessage>(MessageId.campaign_fight_boss, boss =>
            UIService.OpenActivityAsync(nameof(ActivityType.activity_boss_fight), playAnimation: false, args: [boss.HeroType, boss.EnemyType]).Forget());
        this.Sub<bool>(MessageId.campaign_cancel_fight_boss, animate =>
        {
            if (Scene.Find<ActivityBossFight>() is { } entrance) UIService.CloseActivityAsync(entrance, animate).Forget();
        });
        await ActivityContainer.Find(UiConstant.ACTIVITIES_HUB)!.ShowAsync(new WindowOptions(nameof(ActivityType.activity_gold_drop), PlayAnimation: false));
        UIService.IsInMainMenu = true;
    }
}
