namespace Battle;

/// <summary>A test with fighters, which fails if content is missing.</summary>
public abstract class BattleTest : GameTest
{
    readonly List<string> _missing = [];

    protected BattleTest()
    {
        Art.Open(ContentFile.Folder, _missing.Add);
    }

    private protected static Arena Fight(int seed, Arena arena)
    {
        // Otherwise the test runner would wait for ever for tasks started here.
        Loop.AttachThread();
        Chance.Seed(seed);
        return new SceneObject("arena", Scene.Root).Add(arena);
    }

    public override void Dispose()
    {
        base.Dispose();
        Assert.Empty(_missing);
    }
}
