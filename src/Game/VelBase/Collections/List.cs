/*
 * Keeps its items at the front of a pooled array, which the Capacity setter alone rents, swaps and
 * returns. Add grows through that setter, and Dispose gives the array back through it, so the list
 * can be filled again afterwards. Changes to the items raise _version, by which a running
 * enumerator notices them.
 */
using System.Buffers;
using System.Collections;
using System.Runtime.CompilerServices;

namespace VelBase.Collections.Generic;

/// <summary>A list that rents its array from a pool and returns it in <see cref="Dispose"/>. For lists that are created and dropped often.</summary>
public sealed class List<T>(ArrayPool<T>? pool = null) : IReadOnlyList<T>, IDisposable
{
    const int DefaultCapacity = 4;
    static readonly bool s_clearItems = RuntimeHelpers.IsReferenceOrContainsReferences<T>();

    readonly ArrayPool<T> _pool = pool ?? ArrayPool<T>.Shared;
    T[] _items = [];
    int _capacity;
    int _size;
    int _version;

    public int Count => _size;

    /// <summary>Capacity that was asked for; the rented array may be longer.</summary>
    public int Capacity
    {
        get => _capacity;
        set
        {
            // A capacity below the number of items would lose some, so Dispose sets the size to 0
            // before it asks for capacity 0.
            ArgumentOutOfRangeException.ThrowIfLessThan(value, _size);
            if (value == _capacity) return;
            var items = value > 0 ? _pool.Rent(value) : [];
            Array.Copy(_items, items, _size);
            // The empty starting array was not rented, so it must not go to the pool.
            if (_items.Length > 0) _pool.Return(_items, s_clearItems);
            _items = items;
            _capacity = value;
        }
    }

    public T this[int index]
    {
        get => _items[Inside(index)];
        set
        {
            _items[Inside(index)] = value;
            _version++;
        }
    }

    public void Add(T item)
    {
        // Capacity goes 0, 4, 8, 16; doubling as long keeps the product from overflowing before it
        // is capped.
        if (_size == _capacity) Capacity = _capacity == 0 ? DefaultCapacity : (int)Math.Min(2L * _capacity, Array.MaxLength);
        _items[_size++] = item;
        _version++;
    }

    public int IndexOf(T item) => Array.IndexOf(_items, item, 0, _size);

    public bool Contains(T item) => IndexOf(item) >= 0;

    public bool Remove(T item)
    {
        int index = IndexOf(item);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }

    public void RemoveAt(int index)
    {
        // Inside checks the index against the old size, before it shrinks. With 5 items and index
        // 1, 3 items move from index 2 to 1.
        Array.Copy(_items, Inside(index) + 1, _items, index, --_size - index);
        _items[_size] = default!;
        _version++;
    }

    public void Clear()
    {
        Array.Clear(_items, 0, _size);
        _size = 0;
        _version++;
    }

    public void Dispose()
    {
        _size = 0;
        Capacity = 0;
        _version++;
    }

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// A negative index becomes a huge unsigned number, so one comparison covers both ends.
    /// </summary>
    int Inside(int index) => (uint)index < (uint)_size ? index : throw new ArgumentOutOfRangeException(nameof(index));

    public struct Enumerator(List<T> list) : IEnumerator<T>
    {
        readonly int _version = list._version;
        int _index = -1;

        public readonly T Current => list._items[_index];

        readonly object? IEnumerator.Current => Current;

        public bool MoveNext()
        {
            if (_version != list._version) throw new InvalidOperationException("Collection was modified during enumeration.");
            return ++_index < list._size;
        }

        public void Reset() => _index = -1;

        public readonly void Dispose()
        {
        }
    }
}
