/*
 * Pins down BigNumber, which stores a number as digits in base 1000, each with its unit: n for
 * plain, then A, B and so on up to ZZ. Digits builds numbers from short texts and Text turns
 * results back into them, so the table in Results reads like sums on paper. Digits appends a zero
 * digit of the first unit, because a lone digit would be spread over lower units while several are
 * kept as given; the first digit of a unit wins, so the extra one has no effect. Other tests cover
 * the top unit, order, display texts and allocation.
 */
using static Resource.UnitType;

namespace Core;

public class BigNumberTests
{
    static BigNumber Number(UnitType unit, float value) => new(unit, value);

    /// <summary>A number with exactly these digits, such as "A1 n234".</summary>
    static BigNumber Digits(string text) =>
        new([.. text.Split(' ').Select(Digit), new Unit(Digit(text.Split(' ')[0]).UnitType, 0)]);

    /// <summary>
    /// The letters left after trimming numerals, dot and minus from the end name the unit: "A234"
    /// gives A and 234, "n-1" gives the plain unit and -1.
    /// </summary>
    static Unit Digit(string text)
    {
        string letters = text.TrimEnd("0123456789.-".ToCharArray());
        return new Unit(letters == "n" ? normal : Enum.Parse<UnitType>(letters), float.Parse(text[letters.Length..]));
    }

    /// <summary>
    /// ToUnits lists the lowest unit first, so it is reversed to read from the top. A number
    /// without any digits gives an empty text, which keeps it apart from "n0".
    /// </summary>
    static string Text(BigNumber number) =>
        string.Join(' ', number.ToUnits().Reverse().Select(digit => $"{(digit.UnitType == normal ? "n" : digit.UnitType)}{digit.UnitValue:0.####}"));

    /// <summary>
    /// Each row holds a description, a computed number and its expected digits. Subtraction never
    /// goes below zero: a larger right side leaves no digits at all, while equal sides leave "n0".
    /// A plain -1 marks the unlimited. Some texts, such as "n468.0004", pin float rounding, so
    /// changing the order of calculation can break a row although the value is nearly the same.
    /// </summary>
    public static TheoryData<string, BigNumber, string> Results => new()
    {
        { "a fraction fills the unit below", Number(A, 1.5f), "A1 n500" },
        { "a thousand carries upward", Number(normal, 1500), "A1 n500" },
        { "zero digits between are not stored", Number(B, 1), "B1 n0" },
        { "the mark of the unlimited", Number(normal, -1), "n-1" },
        { "no unit below the plain one", Number((UnitType)(-1), 5), "" },
        { "a single digit is spread", new BigNumber([new Unit(A, 2.5f)]), "A2 n500" },
        { "several digits are kept, the first of a unit", new BigNumber([new Unit(normal, 1200), new Unit(A, 2.5f), new Unit(A, 3)]), "A2.5 n1200" },
        { "a double keeps more digits", new BigNumber(B, 1.234567891), "B1 A234 n567.891" },
        { "a digit never rounds up to the base", new BigNumber(normal, 999.99999999), "A1 n0" },
        { "carry through two units", Digits("A999 n999") + Digits("n1"), "B1 A0 n0" },
        { "a digit added", Digits("n999") + Unit.Normal(1.5f), "A1 n0.5" },
        { "borrow", Digits("A2") - Digits("n5"), "A1 n995" },
        { "borrow through an empty unit", Digits("B1") - Digits("n1"), "A999 n999" },
        { "borrow of a fraction", Digits("A1 n0") - Digits("n0.5"), "n999.5" },
        { "nothing is left", Digits("A1") - Digits("A1"), "n0" },
        { "the right side is larger", Digits("n5") - Digits("n7"), "" },
        { "the unlimited minus nothing", Number(normal, -1) - Digits("n0"), "n-1" },
        { "product", Digits("A1 n234") * Digits("n2"), "A2 n468.0004" },
        { "product with nothing", Digits("A1") * BigNumber.Zero, "" },
        { "scaled by a negative", Digits("A1") * -2f, "" },
        { "scaled by a float", Digits("A1 n0") * 0.5f, "n500.0001" },
        { "scaled by thousands", Digits("n2") * 1500f, "A3 n0.0005" },
        { "divided", Digits("n9") / 4, "n2.25" },
        { "divided by nothing", Digits("n9") / 0, "n0" },
        { "nothing divided", BigNumber.Zero / 4, "n0" },
        { "power", BigNumber.Pow(Digits("n2"), 9), "n512" },
        { "power of zero", BigNumber.Pow(Digits("n2"), 0), "n1" },
        { "negative power", BigNumber.Pow(Digits("n2"), -3), "n1" },
    };

    /// <summary>
    /// Assert.True is used for its message, which names the failing row and shows the digits that
    /// came out.
    /// </summary>
    [Theory]
    [MemberData(nameof(Results))]
    public void Arithmetic(string what, BigNumber result, string digits) => Assert.True(digits == Text(result), $"{what}: {Text(result)}");

    [Fact]
    public void The_top_unit_takes_everything_above_it()
    {
        // All 53 units hold 999, so adding 1 carries through every one of them. ZZ has no unit
        // above to carry into and grows to 1000, while YY drops to 0.
        var full = new BigNumber([.. Enumerable.Range(0, 53).Select(unit => new Unit((UnitType)unit, 999))]);
        Assert.Equal(1000, (full + BigNumber.One).GetUnit(ZZ));
        Assert.Equal(0, (full + BigNumber.One).GetUnit(YY));

        // 2 * 3 = 6 belongs one unit above ZZ, so it is folded back into ZZ as 6 * 1000 = 6000.
        var overflow = Number(ZZ, 2) * Number(A, 3);
        Assert.Equal(6000, overflow.GetUnit(ZZ), 2f);
        Assert.True(overflow > Number(ZZ, 5999));

        // The product lies far beyond the top unit. It must still be ordered correctly and stay
        // finite, since an infinite digit would spoil every later ratio.
        var largest = full * full * full;
        Assert.True(largest >= full * full);
        Assert.True(float.IsFinite(largest * 2f / full));
        // Saves may contain such a number.
        Assert.Equal(largest, largest.Mend());
    }

    [Fact]
    public void Order_and_equality()
    {
        Assert.True(Digits("A1 n0") > Digits("n999"));
        // A stored zero digit and a number without digits rank the same, yet line by line below
        // they are not equal under ==. Test for zero with an order comparison.
        Assert.False(Digits("n0") > BigNumber.Zero);
        Assert.True(Digits("n0") >= BigNumber.Zero && Digits("n0") <= BigNumber.Zero);
        // Digits are compared by unit, not by their place in the list: the second digits are 5 and
        // 1, but the 1 is a thousand.
        Assert.True(Digits("B1 n5") < Digits("B1 A1"));

        // Equality overlooks a small fraction in the plain unit, and the next check shows that
        // leading zero digits are overlooked too.
        Assert.True(Digits("n0.4") == Digits("n0"));
        Assert.True(Digits("A0 n7") == Digits("n7"));
        Assert.True(BigNumber.Zero == default);
        Assert.False(BigNumber.Zero == Digits("n0"));
        Assert.False(Digits("A1 n1") == Digits("A1 n2"));
    }

    [Fact]
    public void Ratios_and_plain_values()
    {
        Assert.Equal(1, Digits("B7 A3") / Digits("B7 A3"), 1e-6f);
        Assert.Equal(1e6f, Digits("B1") / Digits("n1"), 1f);
        // Division by zero gives 0 instead of infinity or an exception, so a caller cannot tell it
        // from a very small ratio.
        Assert.Equal(0, Digits("B1") / BigNumber.Zero);

        Assert.Equal(-1, Number(normal, -1).GetValueInInteger());
        Assert.False(Number(normal, -1).IsGreaterThanZero());
        // The integer is only the plain digit, so everything from A upward is dropped.
        // GetValueInDouble adds up all units.
        Assert.Equal(5, Digits("C2 n5").GetValueInInteger());
        Assert.Equal(2_000_000_005, Digits("C2 n5").GetValueInDouble());
    }

    /// <summary>
    /// Decimals are rounded, so 1.166 becomes 1.17A. The three-digit form fills up with zeros, as
    /// in 1.00A and 10.0A, but cuts from a hundred on: 999.99 gives 999O, since rounding up would
    /// need a fourth digit.
    /// </summary>
    [Theory]
    [InlineData("n12.3456", "12", "12.35", "12")]
    [InlineData("A1 n234", "1.23A", "1.23A", "1.23A")]
    [InlineData("A1 n0", "1A", "1A", "1.00A")]
    [InlineData("B1 A90", "1.09B", "1.09B", "1.09B")]
    [InlineData("A1 n166", "1.17A", "1.17A", "1.17A")]
    [InlineData("A9 n996", "10A", "10A", "10.0A")]
    [InlineData("BB45 AA600", "45.6BB", "45.6BB", "45.6BB")]
    [InlineData("O872 N450", "872.45O", "872.45O", "872O")]
    [InlineData("O999 N990", "999.99O", "999.99O", "999O")]
    public void Texts(string digits, string text, string withDecimals, string inThreeDigits)
    {
        Assert.Equal(text, Digits(digits).GetValueTextInNormal(includeNormalType: false));
        Assert.Equal(withDecimals, Digits(digits).GetValueTextInNormal(includeNormalType: true));
        Assert.Equal(inThreeDigits, Digits(digits).GetValueTextInThreeDigits());
    }

    /// <summary>
    /// The value is a share, multiplied by 100 before it is written: 12 becomes 1200, which is
    /// shown as 1.2A.
    /// </summary>
    [Theory]
    [InlineData(0.05f, "5%")]
    [InlineData(0.123f, "12.3%")]
    [InlineData(12, "1.2A%")]
    [InlineData(0, "0%")]
    public void Percentages(float value, string text) => Assert.Equal(text, BigNumber.Normal(value).GetValueTextInPercent());

    [Fact]
    public void Arithmetic_allocates_nothing()
    {
        BigNumber health = Number(C, 812.5f), damage = Number(B, 3.25f), sum = default;
        int hits = 0;
        // One round runs before measuring, so that one-time costs of the first call are not
        // counted. That is why 1001 hits are expected after 1000 measured rounds.
        Round();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++) Round();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(1001, hits);

        // Called directly and never turned into a delegate, so the captured variables need no
        // object on the heap that would disturb the measurement.
        void Round()
        {
            sum += damage * 1.5f * 2.0;
            // Damage stays far below health, so the condition holds in every round; counting the
            // hits also checks the comparisons and the ratio.
            if (health - damage / 3 > damage && health != damage && damage / health < 1) hits++;
        }
    }
}
