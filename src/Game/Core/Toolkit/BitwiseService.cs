namespace Korvane.Core.Toolkit.Bitwise;

/// <summary>Operations on the bits of an int or a long. Bit numbers beyond the highest start again at 0.</summary>
public sealed class BitwiseService
{
    public T TurnOn<T>(T data, int bit) where T : struct, IBinaryInteger<T> => data | T.One << bit;
    public T TurnOff<T>(T data, int bit) where T : struct, IBinaryInteger<T> => data & ~(T.One << bit);
    public bool IsOn<T>(T data, int bit) where T : struct, IBinaryInteger<T> => (data & T.One << bit) != T.Zero;
    public bool IsEven<T>(T data) where T : struct, IBinaryInteger<T> => T.IsEvenInteger(data);
    public bool IsOdd<T>(T data) where T : struct, IBinaryInteger<T> => T.IsOddInteger(data);

    /// <summary>Copies the bits from startFrom up to, but without, endFrom into toData, beginning at startTo.</summary>
    public T CopyBit<T>(T fromData, T toData, int startFrom, int endFrom, int startTo) where T : struct, IBinaryInteger<T>
    {
        for (int bit = startFrom; bit < endFrom; bit++)
        {
            int to = startTo + bit - startFrom;
            toData = IsOn(fromData, bit) ? TurnOn(toData, to) : TurnOff(toData, to);
        }
        return toData;
    }

    /// <summary>Clears all bits except those from start up to, but without, end.</summary>
    public T GetPart<T>(T data, int start, int end) where T : struct, IBinaryInteger<T> => CopyBit(data, T.Zero, start, end, start);
}
