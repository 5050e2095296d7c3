namespace Orchards;

/// <summary>Hangs up to three fruit on the orchard's poster. They glow if the player can pick one.</summary>
static class OrchardPoster
{
    static readonly (float X, float Y)[] s_places = [(550, 84), (688, 42), (823, 84)];

    public static void Hang(Widget poster, Orchard orchard)
    {
        bool isRipe = orchard.CanGetFruit() == PickFruitStage.CanPick;
        foreach (var (place, slot) in s_places.Zip(orchard.SlotsLeft))
            poster.Add(new OrchardFruit(orchard.Kind.PictureOf(slot), place.X, place.Y) { TakesTouches = false }).Show(isPicked: false, isRipe);
    }
}
