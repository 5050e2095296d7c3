/*
 * Tests how FirestoreUtils turns objects into documents of plain types and back. Members marked
 * with CloudField are written under the given name, and nested objects, lists and maps are
 * converted along with them. Record and Pack bring together the member types to cover, with
 * defaults that differ from the type's own, so a test can tell a kept default from a value that
 * was read. Reading is lenient about missing or unknown fields but strict about types, and writing
 * refuses what could not be read back.
 */
using VelFirebase.VelFirebaseFirestore;
using Document = System.Collections.Generic.Dictionary<string, object?>;

namespace Core;

public class CloudDocumentTests
{
    sealed class Pack
    {
        /// <summary>
        /// CloudKey makes this member the key of the surrounding dictionary on reading, in place of
        /// the label used in the document.
        /// </summary>
        [CloudField("day"), CloudKey] public DayOfWeek Day { get; set; }
        [CloudField("price")] public float Price { get; set; } = 5;
        [CloudField("gift")] public ResourceItem? Gift { get; set; }
    }

    sealed class Record
    {
        [CloudField("name")] public string? Name { get; set; } = "nobody";
        [CloudField("seen")] public DateTime Seen { get; set; }
        [CloudField("ticks")] public long Ticks { get; set; } = 7;
        [CloudField("number")] public int Number { get; set; }
        /// <summary>
        /// The private setter must still be reached on reading.
        /// </summary>
        [CloudField("is_open")] public bool IsOpen { get; private set; } = true;
        [CloudField("power")] public BigNumber Power { get; set; }
        [CloudField("packs")] public Dictionary<DayOfWeek, Pack> Packs { get; set; } = [];
        [CloudField("levels")] public Dictionary<int, float> Levels { get; set; } = [];
        [CloudField("rows")] public List<int[]> Rows { get; set; } = [];
        /// <summary>
        /// Has no setter, so reading has to fill the existing set.
        /// </summary>
        [CloudField("claimed")] public HashSet<DayOfWeek> Claimed { get; } = [];
        [CloudField("ends")] public DateTime? Ends { get; set; }
        [CloudField("best")] public int?[] Best { get; set; } = [];
        /// <summary>
        /// Carries no CloudField, so it is neither written nor read and a copy keeps the default.
        /// </summary>
        public string OnDeviceOnly { get; set; } = "here";
    }

    [Fact]
    public void A_record_survives_the_cloud_in_plain_types()
    {
        // Name is null against a default of "nobody", which shows that a written null is not
        // mistaken for a missing field.
        var record = new Record
        {
            Name = null,
            Seen = new DateTime(2026, 12, 25, 3, 0, 0, DateTimeKind.Utc),
            Number = -3,
            Power = new BigNumber(UnitType.B, 1.5f),
            Packs =
            {
                [DayOfWeek.Friday] = new Pack { Day = DayOfWeek.Friday, Price = 2.5f, Gift = new ResourceItem(ResourceType.pet, 12, 3) },
                [DayOfWeek.Monday] = null!,
            },
            Levels = { [-4] = 0.5f, [10] = 2 },
            Rows = { new[] { 1, 2 }, Array.Empty<int>() },
            Claimed = { DayOfWeek.Monday, DayOfWeek.Friday },
            Best = [3, null],
            OnDeviceOnly = "there",
        };

        var document = FirestoreUtils.ToDocument(record);

        // Whole numbers are written as long and floats as double, so the expected values carry
        // those exact types.
        Assert.Equal(-3L, document["number"]);
        Assert.Equal(["-4", "10"], ((Document)document["levels"]!).Keys);
        Assert.Equal(2.0, ((Document)document["levels"]!)["10"]);
        // An enum used as a key is written by name, but as a value by number: the pack under
        // "Friday" holds day 5.
        var pack = (Document)((Document)document["packs"]!)["Friday"]!;
        Assert.Equal(5L, pack["day"]);
        // 1.5 in unit B was spread into B1 and A500, and each digit is stored under the name of
        // its unit.
        Assert.Equal(new Document { ["unit_type"] = 1L, ["unit_value"] = 500.0 }, ((Document)document["power"]!)["A"]);
        Assert.DoesNotContain("there", document.Values);

        var copy = FirestoreUtils.FromDocument<Record>(document);
        // Comparing the documents covers all written members at once; the checks after it cover
        // what a document alone would not show.
        Assert.Equivalent(document, FirestoreUtils.ToDocument(copy), strict: true);
        Assert.Equal(record.Seen, copy.Seen);
        Assert.Equal(DateTimeKind.Utc, copy.Seen.Kind);
        Assert.Equal(record.Claimed, copy.Claimed);
        Assert.Null(copy.Packs[DayOfWeek.Monday]);
        Assert.Equal("here", copy.OnDeviceOnly);
    }

    [Fact]
    public void Missing_members_keep_their_default_and_keys_come_from_the_records()
    {
        // Each entry is odd in its own way: an unknown field, a number wider than an int, a digit
        // under a meaningless label, a key that is no number, and two packs for the same day.
        var record = FirestoreUtils.FromDocument<Record>(new Document
        {
            ["unknown"] = 1L,
            ["number"] = (1L << 32) + 1,
            ["power"] = new Document { ["any"] = new Document { ["unit_type"] = 1L, ["unit_value"] = 1.5 } },
            ["levels"] = new Document { ["2"] = 1.0, ["two"] = 1.0 },
            ["packs"] = new Document
            {
                ["label"] = new Document { ["day"] = 2L, ["price"] = 1.0 },
                ["again"] = new Document { ["day"] = 2L, ["price"] = 9.0 },
            },
        });

        // (1 << 32) + 1 keeps only its lower 32 bits and becomes 1, while the absent fields keep
        // their defaults.
        Assert.Equal(("nobody", 7L, true, 1), (record.Name, record.Ticks, record.IsOpen, record.Number));
        // The unit is taken from unit_type, not from the label "any", and 1.5 is spread into A1
        // and n500.
        Assert.Equal([new Unit(UnitType.normal, 500), new Unit(UnitType.A, 1)], record.Power.ToUnits());
        Assert.Equal([2], record.Levels.Keys);
        // Both labels lead to day 2, Tuesday. The first pack is kept, so the price is 1 and not 9.
        Assert.Equal(1, Assert.Single(record.Packs, pack => pack.Key == DayOfWeek.Tuesday).Value.Price);
    }

    /// <summary>
    /// Nothing is converted between kinds: even 3.0 is refused for an int, and null for a member
    /// that cannot hold it. The message must name the field.
    /// </summary>
    [Theory]
    [InlineData("number", 3.0)]
    [InlineData("number", null)]
    [InlineData("is_open", 1L)]
    [InlineData("name", 1L)]
    [InlineData("seen", "2026-12-25")]
    [InlineData("rows", "none")]
    public void A_value_of_the_wrong_type_is_refused(string field, object? value) =>
        Assert.Contains(field, Assert.Throws<InvalidDataException>(() => FirestoreUtils.FromDocument<Record>(new Document { [field] = value })).Message);

    [Fact]
    public void A_wrong_type_deep_inside_is_reported_with_its_place()
    {
        // A whole number is refused for a float member, and the error lists the path from the
        // outermost field down to the value.
        var packs = new Document { ["Friday"] = new Document { ["price"] = 3L } };
        var error = Assert.Throws<InvalidDataException>(() => FirestoreUtils.FromDocument<Record>(new Document { ["packs"] = packs }));
        Assert.StartsWith("packs > Friday > price > ", error.Message);
    }

    /// <summary>
    /// Without a setter the number could be written but never restored.
    /// </summary>
    sealed class Lost
    {
        [CloudField("half")] public int Half => 1;
    }

    /// <summary>
    /// A DateTime is accepted as a value, as in Record, but not as a dictionary key.
    /// </summary>
    sealed class Unreadable
    {
        [CloudField("when")] public Dictionary<DateTime, int> When { get; set; } = [];
    }

    [Fact]
    public void Values_that_could_not_be_read_back_are_not_written()
    {
        foreach (object record in new object[] { new Lost(), new Unreadable() })
            Assert.Throws<NotSupportedException>(() => FirestoreUtils.ToDocument(record));
    }
}
