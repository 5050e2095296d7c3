namespace Orchards;

/// <summary>The tree's fruit, each in its place.</summary>
public sealed class OrchardTree : Widget
{
    const float Ground = 1330, Out = 60;
    /// <summary>Points of the tree's drawing from which the fruit hang.</summary>
    static readonly (float X, float Y)[] s_places =
        [(400, 300), (700, 275), (200, 505), (372, 648), (880, 455), (120, 725), (566, 684), (560, 490), (760, 665), (960, 745)];

    readonly OrchardFruit[] _fruit;
    readonly EffectImage _burst = new();

    public OrchardTree(OrchardKind kind)
    {
        _fruit = [.. s_places.Select((place, i) => Add(new OrchardFruit(kind.PictureOf(i + 1), place.X, place.Y).Named($"fruit_{i + 1}")))];
        for (int i = 0; i < Places; i++)
        {
            int slot = i + 1;
            _fruit[i].OnClick += () => Tapped?.Invoke(slot);
        }
        Add(_burst);
    }

    public static int Places => s_places.Length;

    public event Action<int>? Tapped;

    public void Show(Orchard orchard)
    {
        bool isRipe = orchard.CanGetFruit() == PickFruitStage.CanPick;
        var left = orchard.SlotsLeft.ToHashSet();
        for (int slot = 1; slot <= Places; slot++) _fruit[slot - 1].Show(!left.Contains(slot), isRipe);
    }

    /// <summary>Lets a fruit fall and burst open.</summary>
    /// <param name="open">Called when the fruit has burst, unless another one is still falling.</param>
    public void Fall(Orchard orchard, int slot, Action open)
    {
        var (x, y) = s_places[slot - 1];
        _fruit[slot - 1].Object.SetAsLastSibling();
        _fruit[slot - 1].Fall(Ground - y - OrchardFruit.Height).Then(() =>
        {
            // If a new day has begun during the fall, the fruit is back.
            Show(orchard);
            _burst.At(x, Ground - Out, 0, 0).Effect.Start("keepsake-wakes", scale: 1.5f);
            if (!_fruit.Any(fruit => fruit.IsFalling)) open();
        });
    }
}
