/*
 * Checks that the player's records survive saving, loading, changed code and broken tables. The
 * record types are found by reflection, so a new subclass of BasePlayerComponent is covered
 * without an edit here. Fill builds a record with recognizable values, which ComeBack sends
 * through the save format and the cloud. PathsIn lists the stored names for comparison with a text
 * file. The other tests restart the game with unreadable tables or with save files written by
 * hand.
 */
using System.Collections;
using System.Reflection;
using System.Text.Json;
using Boot;
using VelFirebase.VelFirebaseFirestore;

namespace Accounts;

/// <summary>Every record of the game, with a value in each of its members.</summary>
public sealed class RecordTests : GameTest
{
    /// <summary>
    /// NonPublic is needed to find the private ComeBack, and for Fill to reach members that aren't
    /// public.
    /// </summary>
    const BindingFlags Members = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    public static TheoryData<Type> Records => [.. Types];

    static IEnumerable<Type> Types =>
        typeof(BasePlayerComponent).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(BasePlayerComponent)) && !type.IsAbstract);

    /// <summary>
    /// The type is known only at run time, so the generic ComeBack is closed over it by reflection.
    /// xUnit shows each record as a case of its own.
    /// </summary>
    [Theory]
    [MemberData(nameof(Records))]
    public void A_record_comes_back_from_the_device_and_from_the_cloud(Type record) =>
        typeof(RecordTests).GetMethod(nameof(ComeBack), Members)!.MakeGenericMethod(record).Invoke(null, []);

    static void ComeBack<T>() where T : BasePlayerComponent
    {
        var record = (T)Fill(typeof(T));
        // The save folder is not used, since it would remove ids that do not exist.
        Assert.Equivalent(record, JsonSerializer.Deserialize<T>(JsonSerializer.Serialize(record, SaveJson.Options), SaveJson.Options), strict: true);

        Assert.True(Installation.Run(Host.Outside.Cloud.Set("records", "record", FirestoreUtils.ToDocument(record))));
        var document = Installation.Run(Host.Outside.Cloud.Get("records", "record"));
        // The strict comparison also fails on members that only one side has.
        Assert.Equivalent(record, FirestoreUtils.FromDocument<T>(document.Fields), strict: true);

        // A second repair changes nothing.
        _ = Mending.Mend(record);
        // The first repair may change Fill's made-up values, so only the second has to return
        // null, for nothing to repair.
        Assert.Null(Mending.Mend(record));
    }

    /// <summary>Players would lose the value of a renamed member.</summary>
    [Fact]
    public void No_stored_name_has_changed()
    {
        const string List = "Accounts/StoredNames.txt";
        string[] listed = File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, List));
        var stored = Types.SelectMany(record => PathsIn(record, FileOf(record))).ToList();
        // Compares in both directions. A listed name that is gone fails first, because it costs
        // players their data; a name not yet listed only needs a new line.
        Tell(listed.Except(stored), "These stored names are missing, so players lose what they have there. Change them back in the code, "
            + $"those in parentheses in [CloudField]. Edit {List} only if a value is no longer needed, or is new in the cloud.");
        Tell(stored.Except(listed), $"These stored names are new. Add each as a line to {List}.");

        static void Tell(IEnumerable<string> names, string advice) => Assert.True(!names.Any(), string.Join("\n", names.Prepend(advice)));
    }

    /// <summary>
    /// Calls Of for a type known only at run time. The name of the result is the record's file
    /// name, with which each path begins.
    /// </summary>
    static string FileOf(Type record) =>
        ((ISaveLoadService)typeof(PlayerSaveLoadService).GetMethod(nameof(PlayerSaveLoadService.Of))!.MakeGenericMethod(record)
            .Invoke(Singleton.Of<PlayerSaveLoadService>(), [])!).Name;

    /// <summary>The player has everything again as soon as the table is right.</summary>
    [Fact]
    public void A_table_that_cannot_be_read_costs_the_player_nothing()
    {
        Gates.OpenAll();
        RichPlayer.GetAll();
        var (workbench, plan) = (PlayerService.AlchemyService, Singleton.Of<LoadResourceService>().LoadCsv<Research.ResearchConfigData>().Plans[0]);
        workbench.CheatLevel(plan, 0);
        PlayerService.MoneyService.AddMoney(MoneyType.ore, 100_000);
        // Begins a research, so the comparison covers one in progress as well as finished levels.
        Assert.Equal(0, workbench.EnhanceResearch(plan).LogicCode);
        string[] before = Held();

        Spoil<Ring.RingConfigData>();
        Spoil<Traits.TraitConfigData>();
        Spoil<Relics.RelicConfigData>();
        Spoil<Artifacts.ArtifactConfigData>();
        Spoil<Zodiac.ZodiacConfigData>();
        Spoil<Research.ResearchConfigData>();
        Spoil<Mastery.MasteryConfigData>();
        Spoil<Player.HeroConfigData>();
        Spoil<Skills.SkillConfigData>();
        Spoil<Pet.PetConfigData>();
        Spoil<Gear.GearConfigData>();

        // Plays one run with a table that throws when it is read, then one with the table
        // restored. The records must be the same as before, so neither loading nor saving in the
        // bad run may drop anything.
        void Spoil<T>() where T : class, new()
        {
            Installation.Quit();
            Game.Boot();
            // The clock begins at noon again. If it were behind, the stored dates would be corrected.
            Game.Clock.Shift = TimeSpan.FromMinutes(1);
            // Has to come between Boot and Load: Boot clears the static state, and Load needs the
            // tables. The Reopen below boots again and so gets rid of the broken table.
            Tables.Add<T>(() => throw new InvalidDataException("Worms."));
            Installation.Run(Game.Load());
            Game.Reopen();
            Assert.Equal(before, Held());
        }

        static string[] Held() =>
        [
            Of<Ring.PlayerRingCollection>(), Of<Traits.PlayerTraitCollection>(), Of<Relics.PlayerRelicCollection>(),
            Of<Artifacts.PlayerArtifactCollection>(), Of<Zodiac.PlayerZodiacCollection>(), Of<Research.PlayerResearchCollection>(),
            Of<Mastery.PlayerMasteryCollection>(), Of<Player.PlayerHeroCollection>(), Of<Skills.PlayerSkillCollection>(),
            Of<Pet.PlayerPetCollection>(), Of<Gear.PlayerGearCollection>(),
        ];

        static string Of<T>() where T : BasePlayerComponent
        {
            var record = Singleton.Of<PlayerSaveLoadService>().Of<T>().GetSnapshot()!;
            // The time of saving differs from run to run and would spoil the comparison.
            record.LastSaveTime = default;
            return JsonSerializer.Serialize(record, SaveJson.Options);
        }
    }

    /// <summary>The path of a stored value, and those of all values in it. Names in the cloud are in parentheses.</summary>
    static IEnumerable<string> PathsIn(Type type, string path)
    {
        // Uses the serializer's own view of the type, so the names are those in the save files. A
        // member Level with the cloud name level, in a record at path P, gives "P.Level(level)".
        // The recursion ends at types without members or entries, so a record type must not
        // contain itself.
        var info = SaveJson.Options.GetTypeInfo(type);
        // The keys of a map with enum keys are stored by name, so renaming an enum value loses
        // data just as renaming a member does.
        string[] keys = info.KeyType is { IsEnum: true } kind ? Enum.GetNames(kind) : [];
        // Entries have no name of their own, so their members are listed under the path of the
        // collection.
        var entries = type.IsArray ? [type.GetElementType()!] : type.GenericTypeArguments;
        var members = info.Properties.Where(member => member.Get != null);
        return
        [
            path,
            .. keys.Select(key => $"{path}.{key}"),
            .. entries.SelectMany(entry => PathsIn(entry, path)),
            .. members.SelectMany(member => PathsIn(member.PropertyType, $"{path}.{member.Name}{CloudName(member.AttributeProvider)}")),
        ];

        static string CloudName(ICustomAttributeProvider? member) =>
            member?.GetCustomAttributes(typeof(CloudFieldAttribute), true) is [CloudFieldAttribute cloud] ? $"({cloud.Name})" : "";
    }

    /// <summary>The clock shows noon on 25 December.</summary>
    /// <param name="begin">Stored beginning of each card and season. If it is in the future, only days on which the player comes count.</param>
    /// <param name="end">Stored end of the endless treasure.</param>
    [Theory]
    [InlineData("2026-12-23T12:00:00Z", "2026-12-26T12:00:00Z", 28, 5, 1)]
    [InlineData("9000-01-01T00:00:00Z", "9000-01-04T00:00:00Z", 4, 4, 4)]
    public void Cards_and_seasons_last_as_long_as_their_records_say(string begin, string end, double months, double week, double trunk)
    {
        // Four days after the clock's noon. In the first case, 30 days from 23 December leave 28,
        // 7 days leave 5, and the treasure ends in 1. In the second case the stored dates lie in
        // the far future, so this date decides and all show 4.
        const string Visits = "2026-12-29T12:00:00Z";
        // The game has to end first, or its own last save would overwrite the files written below.
        Installation.Quit();
        Save("player_membership", $$"""{"MembershipActiveTime":"{{begin}}","MembershipDuration":2592000,"MembershipEndByVisits":"{{Visits}}"}""");
        Save("player_ads", $$"""{"RemoveAdActiveStatus":true,"RemoveAdActiveTime":"{{begin}}","RemoveAdDuration":604800,"RemoveAdEndByVisits":"{{Visits}}"}""");
        Save("player_battle_pass", $$"""{"TimeRefreshNewSeason":"{{begin}}","SeasonEndByVisits":"{{Visits}}","HeroShowing":111}""");
        Save("player_diary", $$"""{"TimeStart":"{{begin}}","EndByVisits":"{{Visits}}"}""");
        Save("player_endless_treasure", $$"""{"TimeEnd":"{{end}}","EndByVisits":"{{Visits}}"}""");
        Game.Start();
        Assert.Equal(months, PlayerService.MembershipService.GetTimeRemain().TotalDays, 0.01);
        Assert.Equal(week, PlayerService.AdsService.GetRemoveAdRemainTime() / 86400.0, 0.01);
        Assert.Equal(months, PlayerService.BattlePassService.GetRemainTimeToEndSeason().TotalDays, 0.01);
        Assert.Equal(months, PlayerService.DiaryService.GetTimeRemain().TotalDays, 0.01);
        Assert.Equal(trunk, PlayerService.EndlessTreasureService.TimeRemaining.TotalDays, 0.01);

        void Save(string name, string record)
        {
            File.WriteAllText(Path.Combine(Game.Saves, $"{name}.json"), $$"""{"{{name}}":{{record}}}""");
            // The backup still holds the previous record and must not be there to be read instead.
            File.Delete(Path.Combine(Game.Saves, $"{name}.json.bak"));
        }
    }

    /// <param name="before">The member's initial value, from which a Boolean has to differ.</param>
    static object Fill(Type type, object? before = null)
    {
        // The order of the checks matters: a string is also enumerable and a bool is also
        // primitive, so both are handled before the general cases.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return "text";
        // Gives the opposite of the initial value, since a lost Boolean would otherwise look as if
        // it had come back. Without an initial value it is true.
        if (type == typeof(bool)) return before is not true;
        if (type == typeof(BigNumber)) return new BigNumber(UnitType.C, 7.5f);
        if (type == typeof(DateTime)) return new DateTime(2026, 12, 25, 1, 2, 3, DateTimeKind.Utc);
        // The last value, because the first is often the default and would hide a loss.
        if (type.IsEnum) return Enum.GetValues(type).Cast<object>().Last();
        if (type.IsPrimitive) return Convert.ChangeType(7, type);
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, 1);
            array.SetValue(Fill(type.GetElementType()!), 0);
            return array;
        }
        // Accepts a private constructor too, but it must have no parameters.
        object made = Activator.CreateInstance(type, nonPublic: true)!;
        // Maps come before other collections, since a dictionary is enumerable as well.
        if (made is IDictionary map)
        {
            object entry = Fill(type.GenericTypeArguments[1]);
            var key = CloudKeyAttribute.In(entry.GetType());
            // If the entry holds its own key, the map uses that value, so the two agree. Otherwise
            // a key is made up like any other value.
            map.Add(key?.GetValue(entry) ?? Fill(type.GenericTypeArguments[0]), entry);
        }
        else if (made is IEnumerable) type.GetMethod("Add")!.Invoke(made, [Fill(type.GenericTypeArguments[0])]);
        else foreach (var property in type.GetProperties(Members).Where(property => property.IsDefined(typeof(CloudFieldAttribute))))
            property.SetValue(made, Fill(property.PropertyType, property.GetValue(made)));
        return made;
    }
}
