/*
 * Checks how tables are read and how their faults are reported with file, row and column. Tests
 * that need a table of their own call Write, which copies the game's content to a temporary
 * folder, adds rows.json and points ContentFile.Folder there. They then read the table directly,
 * or register a reader with Tables.Add and let Tables.Check run it. Dispose unsets the folder and
 * deletes the copy.
 */
namespace Core;

public sealed class TableTests : GameTest
{
    readonly string _content = Directory.CreateTempSubdirectory("content").FullName;

    /// <summary>Opens the drawings, which the check of rewards needs.</summary>
    public TableTests() => Art.Open(ContentFile.Folder, Console.Error.WriteLine);

    public override void Dispose()
    {
        // The folder is static and outlives the test, so it must not go on naming a deleted
        // directory.
        ContentFile.Folder = null!;
        // The linked texts folder is removed as a link; the game's texts behind it stay.
        Directory.Delete(_content, recursive: true);
        base.Dispose();
    }

    sealed record Row(int Id, RarityEnum Rarity, Curve Price, List<ResourceItem> Rewards);

    sealed class RowTable : ICheckedTable
    {
        public List<Row> Rows { get; set; } = [];

        public void Check(TableCheck check)
        {
            check.In("tables/rows.json");
            check.Ids("rows", Rows.Select(row => row.Id));
            // A hero text exists for 101 and 102 but not for 999, which lets one case fail here
            // while the others get past this check.
            for (int i = 0; i < Rows.Count; i++) check.Text($"rows[{i}].id", $"hero_name_{Rows[i].Id}");
        }
    }

    [Fact]
    public void The_tables_of_the_game_are_sound()
    {
        string faults = string.Join('\n', Tables.Check());
        // The faults are also the message, so a failure lists them together.
        Assert.True(faults == "", faults);
    }

    [Theory]
    [InlineData("campaign.health", 100, "320.88A")]
    [InlineData("campaign.attack", 300, "3.08A")]
    [InlineData("campaign.gold", 5000, "3.77E")]
    [InlineData("campaign.bossHealth", 500, "52.28")]
    public void Curves_give_the_expected_amounts(string place, int row, string expected)
    {
        Assert.Equal(expected, Curves.Read<Curve>(place).Amount(row).ToString());
    }

    [Fact]
    public void Rewards_and_effects_are_read_by_their_short_keys()
    {
        // Gold exceeds the range of an int here, so amounts have to be read as big numbers:
        // 2,500,000,000 is 2.5C.
        Write("""{ "gem": 20, "pet_101": 1, "weapon_128": 2, "chest_mega": 3, "item_epic": 4, "choice_7": 1, "remove_ads": -1, "gold": 2500000000 }""");
        var rewards = ContentFile.Read<List<ResourceItem>>("tables/rows.json");
        Assert.Equal(
            ["money_1 20", "pet_101 1", "gear_weapon_128 2", "gacha_chest_2 3", "item_random_3 4", "customize_reward_7 1", "remove_ads_0 -1",
                "money_0 2.5C"],
            rewards.Select(reward => $"{reward.GetKeyCheckSame()} {reward.ResourceBigNumber}"));

        Assert.Equal(new EffectData(EffectType.stat_change, 0.1f, CalculationType.multiply_add, EffectTarget.hero, effectTargetId: (int)StatType.attack),
            Curves.Effect("attack", 0.1f));
        // An effect whose name implies no target has the target id 0.
        Assert.Equal(0, Curves.Effect("cast_skill", 1).effectTargetId);
    }

    /// <summary>
    /// The row stands in row 3 after four spaces, so the 999 at its ninth character is at column
    /// 13. Faults of reading point just behind the piece that was read: "shiny" ends at column 34
    /// and is reported at 35. A doubled id is reported at the bracket that opens the list, row 2,
    /// column 11.
    /// </summary>
    [Theory]
    [InlineData("""{ "id": 101, "rarity": "shiny", "price": {"first": 1}, "rewards": {} }""", "row 3, column 35, rows[1].rarity")]
    [InlineData("""{ "id": 101, "rarity": "rare", "price": {"frist": 1}, "rewards": {} }""", "row 3, column 54, rows[1].price.frist")]
    [InlineData("""{ "id": 101, "rarity": "rare", "price": {"first": 1}, "rewards": {"gems": 1} }""", "rows[1].rewards: There is no reward 'gems'")]
    [InlineData("""{ "id": 101, "rarity": "rare", "price": {"first": 1}, "rewards": {"pet_999": 1} }""", "rows[1].rewards: The picture of 'pet_999' is missing")]
    [InlineData("""{ "id": 101, "rarity": "rare", "price": {"first": 1} }""", "row 3, column 59")]
    [InlineData("""{ "id": 101, "rarity": "rare", "price": {"first": 1}, "rewards": {} """, "row 4")]
    [InlineData("""{ "id": 102, "rarity": "rare", "price": {"first": 1}, "rewards": {} }""", "row 2, column 11, rows: the id 102 is used twice")]
    [InlineData("""{ "id": 999, "rarity": "rare", "price": {"first": 1}, "rewards": {} }""", "row 3, column 13, rows[1].id: the text 'hero_name_999' is missing")]
    public void A_fault_in_a_table_is_reported_with_its_place(string row, string expected)
    {
        Write($$"""
            {
              "rows": [{ "id": 102, "rarity": "epic", "price": {"first": 1}, "rewards": {"gem": 1} },
                {{row}}
              ]
            }
            """);
        // The table joins those of the game, and the check goes through them together.
        Tables.Add(() => ContentFile.Read<RowTable>("tables/rows.json"));

        string faults = string.Join('\n', Tables.Check());
        Assert.Contains("content/tables/rows.json, row ", faults);
        Assert.Contains(expected, faults);
    }

    [Fact]
    public void The_check_empties_no_table_that_the_game_keeps()
    {
        Write("""{ "rows": [{ "id": 101, "rarity": "rare", "price": {"first": 1}, "rewards": {"pet_999": 1} }] }""");
        var loader = Singleton.Of<LoadResourceService>();
        // Checking the first table also reads the second.
        Tables.Add(() => loader.LoadCsv<RowTable>().Rows);
        Tables.Add(() => ContentFile.Read<RowTable>("tables/rows.json"));

        Assert.Contains("pet_999", string.Join('\n', Tables.Check()));
        // The faulty row must still be there for the game, though the check has read the same file
        // through the loader and directly.
        Assert.Single(loader.LoadCsv<RowTable>().Rows);
    }

    [Fact]
    public void A_broken_table_is_logged_once_and_empty()
    {
        var log = new List<string>();
        void Remember(LogLevel level, string text) => log.Add(text);
        Write("{");
        Tables.Add(() => ContentFile.Read<RowTable>("tables/rows.json"));
        var loader = Singleton.Of<LoadResourceService>();

        LogHelper.Written += Remember;
        var table = loader.LoadCsv<RowTable>();
        LogHelper.Written -= Remember;

        Assert.Empty(table.Rows);
        // The loader keeps the empty table, so the second call returns the same instance.
        Assert.Same(table, loader.LoadCsv<RowTable>());
        Assert.Contains("content/tables/rows.json, row 1", Assert.Single(log));
    }

    [Theory]
    [InlineData("curves.json", "\"campaign\": {")]
    [InlineData("stalls.json", "\"lw_bundle_1\": {")]
    public void An_extra_comma_stops_the_start_and_names_its_place(string table, string before)
    {
        // Called for the copies of the other tables; the content of rows.json plays no part here.
        Write("[]");
        string file = Path.Combine(_content, "tables", table);
        // A comma right after the opening brace makes the JSON invalid at a known place.
        File.WriteAllText(file, File.ReadAllText(file).Replace(before, $"{before},"));
        // Both calls are inside, so it does not matter which of them reads the table.
        var fault = Assert.Throws<InvalidDataException>(() =>
        {
            Game.Boot();
            Curves.Open();
        });
        Assert.Matches($@"^content/tables/{table}, row \d+, column \d+: ", fault.Message);
    }

    // Writes the table beside copies of the game's other tables.
    void Write(string table)
    {
        // Must run once per test at most, since creating the link again would fail.
        Directory.CreateSymbolicLink(Path.Combine(_content, "texts"), Path.Combine(ContentFile.Folder, "texts"));
        Directory.CreateDirectory(Path.Combine(_content, "tables"));
        foreach (string file in Directory.GetFiles(Path.Combine(ContentFile.Folder, "tables")))
            File.Copy(file, Path.Combine(_content, "tables", Path.GetFileName(file)));
        File.WriteAllText(Path.Combine(_content, "tables", "rows.json"), table);
        // Comes last, because the lines above still copy from the previous folder.
        ContentFile.Folder = _content;
    }
}
