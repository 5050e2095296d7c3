/*
 * Checks that pooled objects are reused by key, and that a single component is taken from the
 * scene before a new one is made.
 */
namespace Core;

public sealed class PoolTests : GameTest
{
    sealed class Manager : SceneComponent, IFindable;

    [Fact]
    public void A_returned_object_is_used_again_for_its_key()
    {
        Templates.Add("spark", () => new SceneObject("anything"));

        var spark = PoolUtil.Rent("spark")!;
        Assert.False(spark.Active);
        spark.Active = true;
        PoolUtil.ReturnGO(spark);
        // The second return must not store the object twice, or the later NotSame would get it
        // again.
        PoolUtil.ReturnGO(spark);

        Assert.Same(spark, PoolUtil.Rent("spark"));
        Assert.False(spark.Active);
        Assert.NotSame(spark, PoolUtil.Rent("spark"));

        PoolUtil.ReturnGO(spark);
        // A pooled object can be destroyed while it waits, so Rent has to pass over it and give a
        // living one.
        spark.Destroy();
        Assert.True(PoolUtil.Rent("spark")!.IsLiving);
        Assert.Null(PoolUtil.Rent("unknown"));
    }

    [Fact]
    public void A_single_component_is_found_in_the_scene_or_created()
    {
        var placed = new SceneObject("Somewhere", Scene.Root).Add<Manager>();
        Assert.Same(placed, SingleBehaviour.Of<Manager>());
        // The object of a component that was found in the scene is renamed too.
        Assert.Equal("[Singleton] Manager", placed.Object.Name);

        placed.Object.Destroy();
        var made = SingleBehaviour.Of<Manager>();
        Assert.NotSame(placed, made);
        Assert.True(made.Object.IsLiving);
    }
}
