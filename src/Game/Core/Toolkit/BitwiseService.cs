namespace Korvane.Core.Toolkit.Bitwise;

/// <summary>Operations on single bits of an int or a long. Bit numbers start again after the highest.</summary>
public sealed class BitwiseService
{
    public T TurnOn<T>(T data, int bit) where T : struct, IBinaryInteger<T> => data | T.One << bit;
    public T TurnOff<T>(T data, int bit) where T : struct, IBinaryInteger<T> => data & ~(T.One << bit);
    public bool IsOn<T>(T data, int bit) where T : struct, IBinaryInteger<T> => (data & T.One << bit) != T.Zero;
    public bool IsEven<T>(T data) where T : struct, IBinaryInteger<T> => T.IsEvenInteger(data);
    public bool IsOdd<T>(T data) where T : struct, IBinaryInteger<T> => T.IsOddInteger(data);

    /// <summary>Writes the bits from startFrom up to, but without, endFrom to the places from startTo on.</summary>
    public T CopyBit<T>(T fromData, T toData, int startFrom, int endFrom, int startTo) where T : struct, IBinaryInteger<T>
    {
        for (int bit = startFrom; bit < endFrom; bit++)
        {
            int to = startTo + bit - startFrom;
            toData = IsOn(fromData, bit) ? TurnOn(toData, to) : TurnOff(toData, to);
        }
        return toData;
    }

    /// <summary>Only the bits from start up to, but without, end, left in their places.</summary>
    public T GetPart<T>(T data, int start, int end) where T : struct, IBinaryInteger<T> => CopyBit(data, T.Zero, start, end, start);
}
