using Money;
using Tracking;

namespace UI;

public sealed class CheatMoney : CheatPanel
{
    public CheatMoney() : base("Money")
    {
        var type = AddChoice(Enum.GetValues<MoneyType>().Where(type => type != MoneyType.none).ToArray());
        var unit = AddChoice(Enum.GetValues<UnitType>());
        var amount = AddField("Amount");
        AddButton("Set", () =>
        {
            if (TryRead(amount, "Value wrong format int", out int value)) PlayerService.MoneyService.SetMoney(type.Value, new BigNumber(unit.Value, value));
        });
        AddButton("Take away", () =>
        {
            if (TryRead(amount, "Value wrong format int", out int value))
                PlayerService.MoneyService.SubMoney(type.Value, new BigNumber(unit.Value, value), SpendSource.cheat, null);
        });
    }
}

public sealed class CheatCampaign : CheatPanel
{
    public CheatCampaign() : base("Stage")
    {
        var stage = AddField("Like 10203");
        AddButton("Go there", () =>
        {
            if (TryRead(stage, "stage Id wrong format int", out int value)) PlayerService.CampaignService.CheatState(value);
        });
    }
}

public sealed class CheatHero : CheatPanel
{
    public CheatHero() : base("Heroes")
    {
        var heroes = PlayerService.HeroService;
        var hero = AddChoice(heroes.GetAllHeroesDetails().ConvertAll(detail => detail.id));
        var level = AddField("Level");
        AddButton("Earn", () => heroes.OnEarnNewHero(hero.Value));
        AddButton("Set level", () =>
        {
            if (TryRead(level, "[Hero] cheat level invalid", out int value)) heroes.CheatLevelHero(hero.Value, value);
        });
        AddButton("Max damage", () =>
        {
            var stats = PlayerService.PlayerStatsService;
            stats.IsCheatMaxDamage = !stats.IsCheatMaxDamage;
            UIService.ShowToastNotification(stats.IsCheatMaxDamage ? "Max damage on" : "Max damage off");
        });
        AddButton("Save now", () => Saves.ForceSaveAll(ignoreIsCheating: true));
        AddButton("Delete all", () =>
        {
            LogHelper.Log("A developer deletes the player's progress.");
            Saves.DeletePlayer();
        });
    }

    static PlayerSaveLoadService Saves => Singleton.Of<PlayerSaveLoadService>();
}

public sealed class CheatSkill : CheatPanel
{
    public CheatSkill() : base("Skills")
    {
        var ids = Singleton.Of<Config.LoadResourceService>().LoadCsv<Skills.SkillConfigData>().GetAllSkillId();
        var id = AddChoice(ids);
        var amount = AddField("Amount");
        AddButton("Earn", () => PlayerService.SkillService.OnEarnSkill(id.Value, ReadOrOne(amount)));
        AddButton("Earn all", () => ids.ForEach(each => PlayerService.SkillService.OnEarnSkill(each, ReadOrOne(amount))));
    }
}

public sealed class CheatLog : CheatPanel
{
    public CheatLog() : base("Log") => AddButton("Show", LogHelper.LoadReporter);
}
