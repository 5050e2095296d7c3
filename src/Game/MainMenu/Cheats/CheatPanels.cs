/*
 * Gives developers buttons that change the player's money, stage, heroes, training, clock and
 * skills directly through the game's services. Each constructor adds its controls once, and the
 * click handlers capture them, so a value is read at the click and not when the panel is built.
 * Some choices are filled from player services during construction, so those services must be
 * ready before a panel is made. Fields read with TryRead stop the action on bad text, while those
 * read with ReadOrOne go on with 1.
 */
using Collectibles;

namespace UI;

public sealed class CheatMoney : CheatPanel
{
    public CheatMoney() : base("Money")
    {
        // The choice starts at the first value left after none is taken out, so none can't be
        // passed to the money service.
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
        var stage = AddField("Such as 10203");
        AddButton("Go there", () =>
        {
            if (TryRead(stage, "stage Id wrong format int", out int value)) Campaign.ManagerModeCampaign.GoTo(value);
        });
    }
}

public sealed class CheatHero : CheatPanel
{
    /// <summary>
    /// Cells must be added here, since the base class counts them once in OnCreated: these eight
    /// need three rows, so the height is 96 + 3 * 112 - 16 = 416.
    /// </summary>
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
        AddButton("Use", () =>
        {
            // The hero is earned first, so that one the player lacks can be equipped too.
            heroes.OnEarnNewHero(hero.Value);
            heroes.OnEquipHero(hero.Value);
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

    /// <summary>
    /// Looked up at each click, so building the panel doesn't need the save service.
    /// </summary>
    static PlayerSaveLoadService Saves => Singleton.Of<PlayerSaveLoadService>();
}

public sealed class CheatStat : CheatPanel
{
    public CheatStat() : base("Training")
    {
        var stat = AddChoice(PlayerService.PlayerStatsService.GetSortedStatTypes());
        var level = AddField("Level");
        AddButton("Set level", () =>
        {
            // Levels below 1 are raised to 1, so 0 and -5 both set level 1.
            if (TryRead(level, "Level id wrong format int", out int value))
                PlayerService.PlayerStatsService.CheatStatLevel(stat.Value, Math.Max(1, value));
        });
    }
}

public sealed class CheatTime : CheatPanel
{
    public CheatTime() : base("Clock")
    {
        var seconds = AddField("Seconds");
        AddButton("Advance clock", () =>
        {
            // Clicks add up: 60 entered and clicked twice advances the clock by 120 seconds. An
            // empty field adds 1, and a negative number turns the clock back.
            TimeService.CheatTime += ReadOrOne(seconds);
            UIService.ShowToastNotification($"{TimeService.CurrentTime:yyyy-MM-dd HH:mm}");
        });
    }
}

/// <summary>Adds copies of a collectible, such as a skill.</summary>
public abstract class CheatCollectible : CheatPanel
{
    protected CheatCollectible(string name, CollectibleKind kind) : base(name)
    {
        var id = AddChoice(kind.Table.Ids.ToArray());
        var amount = AddField("Amount");
        AddButton("Earn", () => kind.Earn(id.Value, ReadOrOne(amount)));
        AddButton("Earn all", () =>
        {
            // Goes through the table itself at the click, not the array copied for the choice, and
            // gives the same amount of each id.
            foreach (int each in kind.Table.Ids) kind.Earn(each, ReadOrOne(amount));
        });
    }
}

public sealed class CheatSkill() : CheatCollectible("Skills", PlayerService.SkillService.Skills);

public sealed class CheatLog : CheatPanel
{
    public CheatLog() : base("Log") => AddButton("Show", LogHelper.LoadReporter);
}
