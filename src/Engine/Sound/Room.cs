namespace Engine.Sound;

/// <summary>The reverb of all sounds: four short delays that feed each other.</summary>
sealed class Room
{
    static readonly int[] s_lengths = [1499, 1889, 2381, 2999];
    static readonly int[] s_spread = [241, 577];

    readonly float[][] _lines = [.. s_lengths.Select(length => new float[length])];
    readonly float[][] _spread = [.. s_spread.Select(length => new float[length])];
    readonly int[] _at = new int[4], _spreadAt = new int[2];
    readonly float[] _dull = new float[4];

    public (float Left, float Right) Next(float sound)
    {
        for (int i = 0; i < 2; i++)
        {
            float[] line = _spread[i];
            ref int at = ref _spreadAt[i];
            float old = line[at];
            float now = sound + old * 0.6f;
            line[at] = now;
            sound = old - now * 0.6f;
            if (++at == line.Length) at = 0;
        }
        float a = Out(0), b = Out(1), c = Out(2), d = Out(3);
        float ab = a + b, cd = c + d, aB = a - b, cD = c - d;
        // The four sums are a Hadamard matrix, which keeps the energy if it is halved. The 0.8 makes the room sound small and soft.
        const float Kept = 0.5f * 0.8f;
        In(0, sound + Kept * (ab + cd));
        In(1, sound + Kept * (aB + cD));
        In(2, sound + Kept * (ab - cd));
        In(3, sound + Kept * (aB - cD));
        return (a + c, b + d);
    }

    float Out(int i) => _dull[i] += 0.45f * (_lines[i][_at[i]] - _dull[i]);

    void In(int i, float sound)
    {
        _lines[i][_at[i]] = sound;
        if (++_at[i] == s_lengths[i]) _at[i] = 0;
    }
}
