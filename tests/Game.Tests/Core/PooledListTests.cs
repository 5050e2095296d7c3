/*
 * Checks a list that rents its arrays from a pool, with a counting pool that shows whether they
 * all come back.
 */
using System.Buffers;

namespace Core;

public class PooledListTests
{
    [Fact]
    public void A_pooled_list_grows_and_shrinks_like_a_list_and_returns_its_arrays()
    {
        var pool = new CountingPool();
        var list = new VelBase.Collections.Generic.List<string>(pool);
        list.Add("a");
        Assert.Equal(4, list.Capacity);
        // The fifth item exceeds the capacity of 4, so a second array of 8 is rented.
        foreach (char item in "bcde") list.Add(item.ToString());
        Assert.Equal(8, list.Capacity);

        Assert.True(list.Remove("b"));
        Assert.False(list.Remove("b"));
        list[0] = "z";
        Assert.Equal(["z", "c", "d", "e"], list);
        // Four items are left, so index 4 is out of range although the array has 8 places, and a
        // capacity of 3 would be too small.
        Assert.Throws<ArgumentOutOfRangeException>(() => list[4]);
        Assert.Throws<ArgumentOutOfRangeException>(() => list.Capacity = 3);

        list.Dispose();
        Assert.Equal((2, 0), (pool.Rented, pool.Out));
        Assert.Empty(list);
    }

    [Fact]
    public void Changing_a_list_during_a_loop_is_an_error()
    {
        using var list = new VelBase.Collections.Generic.List<int>();
        list.Add(1);
        // Add itself succeeds; the loop's next step notices the change and throws.
        var error = Assert.Throws<InvalidOperationException>(() => { foreach (int item in list) list.Add(item); });
        Assert.Equal("Collection was modified during enumeration.", error.Message);
    }

    sealed class CountingPool : ArrayPool<string>
    {
        public int Rented { get; private set; }

        public int Out { get; private set; }

        public override string[] Rent(int minimumLength)
        {
            Rented++;
            Out++;
            // The array has exactly the length asked for, which keeps the capacities in the test
            // predictable.
            return new string[minimumLength];
        }

        public override void Return(string[] array, bool clearArray = false)
        {
            // Uncleared arrays would keep their strings alive in the pool.
            Assert.True(clearArray);
            Out--;
        }
    }
}
