using System.Globalization;

namespace Skills;

/// <summary>Registers the templates of skills, bullets and blasts. Those of each kind of skill are in a file beside its classes.</summary>
public static partial class SkillTemplates
{
    static string SkillKey(int skillId) => string.Create(CultureInfo.InvariantCulture, $"skill_{skillId}");
    static string HeroSkillKey(int heroId) => string.Create(CultureInfo.InvariantCulture, $"hero_skill_{heroId}");

    /// <returns>Null if the skill has no template.</returns>
    public static SkillBase? RentSkill(int skillId) => Rent<SkillBase>(SkillKey(skillId));

    /// <inheritdoc cref="RentSkill"/>
    public static HeroSkillBase? RentHeroSkill(int heroId) => Rent<HeroSkillBase>(HeroSkillKey(heroId));

    static T? Rent<T>(string key) where T : class => Templates.Has(key) ? PoolUtil.Rent(key)?.Get<T>() : null;

    public static void Register()
    {
        FighterTemplates.AddToHeroes(_ => new HeroSkillController());
        RegisterActiveSkills();
        RegisterSignatureSkills();
        Effect("fx_embers", "embers");
        Effect("fx_stardust", "stardust");
    }

    static void Active(int skillId, Func<int, SkillBase> make) => Templates.Add(SkillKey(skillId), () => Wiring.With(make(skillId)));

    static void Signature(int heroId, Func<int, HeroSkillBase> make) =>
        Templates.Add(HeroSkillKey(heroId), () => Wiring.With(make(heroId)));

    /// <summary>Creates a bullet from a picture that points down.</summary>
    static SceneObject Bolt(string sprite, float size, FallingBullet bullet, string trail)
    {
        const float Down = -90;
        var bolt = Wiring.With(bullet, new Trail(trail));
        bolt.AddPicture(sprite, size).Rotation = -Down;
        return bolt;
    }

    /// <param name="recipe">Name of an effect in effects.json.</param>
    static void Effect(string key, string recipe, int layer = DrawOrder.Effects) => Templates.Add(key, () => Shown(recipe, layer));

    /// <summary>Registers an effect with the sound of a blow.</summary>
    static void Hit(string key, string recipe) => Templates.Add(key, () =>
    {
        var hit = Shown(recipe, DrawOrder.Effects);
        hit.Add(new HitSound());
        return hit;
    });

    static void Blast(string key, string recipe, float range = 1.5f, int layer = DrawOrder.Effects) => Templates.Add(key, () =>
    {
        var blast = Shown(recipe, layer);
        blast.Add(new ExplosionObject { damageRange = range });
        return blast;
    });

    static SceneObject Shown(string recipe, int layer)
    {
        var effect = Wiring.With(new EffectView { Layer = layer }, new FxAttack(recipe));
        effect.Scale = new Vector2(BattleScale.Figure);
        return effect;
    }
}
