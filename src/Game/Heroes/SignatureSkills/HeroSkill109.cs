namespace Skills;

/// <summary>A huge moon fills the sky, and waves of its light hit all enemies near the hero.</summary>
public sealed class HeroSkill109 : HeroSkillBase
{
    const float Radius = 10, Risen = 3.3f, Below = -1.5f, Nod = 0.12f;

    SceneObject _moon = null!;
    float _swing;

    /// <summary>Effect of the light that comes down.</summary>
    public required string assetKeyWave { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _moon = Object.AddPicture("hero_skills/moon", 0.9f, DrawOrder.Behind);
    }

    protected override SeenPlace Seen => SeenPlace.InView(0, 0);

    public override void OnEnter()
    {
        _swing = 0;
        base.OnEnter();
    }

    protected override void UpdateStatus(float dt)
    {
        _swing += dt;
        float height = Below + (Risen - Below) * Ease.QuadOut.At(Presence);
        _moon.Position = new Vector2(0, height + Nod * MathF.Sin(_swing * 2.4f));
    }

    protected override void OnIntervalTrigger()
    {
        GamePlayHelper.AsyncSpawn(assetKeyWave, SeenPlace.InView(0, Risen));
        Strike(player!.Position, Radius);
    }
}
