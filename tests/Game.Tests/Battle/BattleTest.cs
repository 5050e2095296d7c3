namespace Battle;

/// <summary>A test with fighters. It fails if the content folder lacks something that they need.</summary>
public abstract class BattleTest : GameTest
{
    readonly List<string> _missing = [];

    protected BattleTest()
    {
        Art.Open(ContentFile.Folder, _missing.Add);
    }

    private protected static Arena Fight(int seed, Arena arena)
    {
        // Otherwise the tasks started here would continue on the test runner, which would wait for them for ever.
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
