/*
 * Registers the signature skills of heroes 101 to 113 and 115, together with the bullets and
 * effects they use. Strings tie the entries together: an asset key set on a skill, bullet or trail
 * has to equal the key under which its template or effect is registered. Skills and bullets are
 * built inside lambdas, which also set their speeds, durations and sounds.
 */
namespace Skills;

public static partial class SkillTemplates
{
    static void RegisterSignatureSkills()
    {
        // The id becomes skillId, which HeroSkillBase publishes on exit and HeroSkillController
        // compares with its agent's HeroId. With another number the controller would ignore the
        // exit and keep the skill.
        Signature(101, id => new Hero101Skill
        {
            skillId = id, activeRange = 1.9f, exitDuration = 0.15f, sfxCast = "hero_1_skill", sfxPunch = ["hero_1_attack", "hit_enemy"],
        });
        Effect("hero_skill_101_impact", "bonk");

        Signature(102, id => new Hero102Skill { skillId = id, exitDuration = 0.15f, sfxCast = "hero_2_skill" });
        Effect("hero_skill_102_impact", "hot-hand");

        Signature(103, id => new HeroSkill103
        {
            skillId = id, activeRange = 1.1f, exitDuration = 0.2f, leadTime = 0.14f, sfxCast = "hero_3_skill",
            assetKeyBullet = "hero_skill_103_bullet", assetKeyFuse = "hero_skill_103_fuse",
        });
        // The key matches assetKeyBullet above. The rocket in turn names its burst and its trail,
        // which are registered below.
        Templates.Add("hero_skill_103_bullet", () =>
        {
            var rocket = Wiring.With(new HeroSkill103Bullet
            {
                speed = 2.2f, colliderRadius = 0.1f, arcHeight = 0.5f, impactAssetKey = "hero_skill_103_burst",
            }, new Trail("hero_skill_103_trail", 0.03f));
            rocket.AddPicture("hero_skills/test-rocket", 0.95f);
            return rocket;
        });
        Effect("hero_skill_103_fuse", "fuse");
        Effect("hero_skill_103_trail", "test-rocket-trail");
        // Reached through the rocket's impactAssetKey. Unlike the plain effects, a Blast is given
        // a range.
        Blast("hero_skill_103_burst", "test-rocket-burst", range: 4);

        Signature(104, id => new HeroSkill104
        {
            skillId = id, exitDuration = 0.15f, sfxCast = "hero_4_skill", assetKeyWave = "hero_skill_104_wave",
        });
        Hit("hero_skill_104_wave", "bell-wave");

        Signature(105, id => new HeroSkill105
        {
            skillId = id, leadTime = 0.35f, sfxCast = "hero_5_skill", assetKeyProjectile = "hero_skill_105_projectile",
            assetKeyImpact = "hero_skill_105_open", assetKeySlam = "hero_skill_105_slam",
        });
        Templates.Add("hero_skill_105_projectile", () =>
        {
            // The trail fx_stardust is shared with the star of skill 112, so a change to that
            // effect shows on both.
            var letter = Wiring.With(new HeroSkill105Projectile(), new Trail("fx_stardust", 0.08f));
            letter.AddPicture("hero_skills/express-letter", 0.72f);
            return letter;
        });
        Effect("hero_skill_105_open", "letter-open");
        Effect("hero_skill_105_slam", "postmark-slam");

        Signature(106, id => new HeroSkill106
        {
            skillId = id, exitDuration = 1.1f, sfxCast = "hero_6_skill", assetKeyBullet = "hero_skill_106_bullet",
            assetKeyImpact = "hero_skill_106_impact", assetKeyFeathers = "hero_skill_106_feathers", assetKeyBack = "fx_puff",
        });
        // Unlike the rocket and the letter, this projectile is given no picture here.
        Templates.Add("hero_skill_106_bullet", () => Wiring.With(new HeroSkill106Projectile()));
        Effect("hero_skill_106_impact", "owl-strike");
        Effect("hero_skill_106_feathers", "feathers");
        Effect("hero_skill_106_wake", "owl-wake");
        Effect("hero_skill_106_dive", "dive-wake");

        Signature(107, id => new HeroSkill107
        {
            skillId = id, exitDuration = 0.4f, sfxCast = "hero_7_skill", assetKeyProjectile = "hero_skill_107_projectile",
            assetKeyWave = "hero_skill_107_wave", assetKeySteam = "hero_skill_107_steam",
        });
        Templates.Add("hero_skill_107_projectile",
            () => Wiring.With(new HeroSkill107Bullet { speed = 6.4f, impactAssetKey = "hero_skill_107_land" }));
        // The landing and the heat wave are put behind, while the steam keeps the default draw
        // order.
        Effect("hero_skill_107_land", "ember-land", DrawOrder.Behind);
        Effect("hero_skill_107_wave", "heat-wave", DrawOrder.Behind);
        Effect("hero_skill_107_steam", "steam");

        // HeroSkill108 divides by enterDuration minus its Opening of 0.1, so the value must stay
        // above 0.1. With 0.5 the captain's rise ends at 0.5 s, and no lantern is thrown before
        // 0.5 + 0.5 = 1 s.
        Signature(108, id => new HeroSkill108
        {
            skillId = id, enterDuration = 0.5f, exitDuration = 0.35f, sfxCast = "hero_8_skill", assetKeyBullet = "hero_skill_108_bullet",
        });
        Templates.Add("hero_skill_108_bullet", () =>
        {
            // The lantern needs both keys: on reaching the road it shows the landing and the
            // standing lantern at the same place.
            var lantern = Wiring.With(new HeroSkill108Bullet
            {
                speed = 14, impactAssetKey = "hero_skill_108_land", assetKeyStands = "hero_skill_108_stands",
            });
            lantern.AddPicture("hero_skills/fire-lantern", 0.78f);
            return lantern;
        });
        Hit("hero_skill_108_land", "lantern-land");
        Effect("hero_skill_108_stands", "lantern-stands");

        // The cast sound is the one of hero 101. The later skills reuse sounds in this way, down
        // to 115, which shares that of 106.
        Signature(109, id => new HeroSkill109
        {
            skillId = id, enterDuration = 0.4f, exitDuration = 0.5f, sfxCast = "hero_1_skill", assetKeyWave = "hero_skill_109_wave",
        });
        Hit("hero_skill_109_wave", "moon-wave");

        // No enter or exit duration is set, so the inherited values apply.
        Signature(110, id => new HeroSkill110 { skillId = id, sfxCast = "hero_2_skill", assetKeyCrash = "hero_skill_110_crash" });
        Hit("hero_skill_110_crash", "anchor-crash");

        // moveSpeed is left at its default of 16, which sets how fast the beam crosses the field.
        Signature(111, id => new HeroSkill111 { skillId = id, sfxCast = "hero_3_skill" });

        Signature(112, id => new HeroSkill112
        {
            skillId = id, exitDuration = 0.25f, sfxCast = "hero_4_skill", assetKeyBullet = "hero_skill_112_bullet",
            assetKeyRing = "hero_skill_112_ring", assetKeyLeaves = "hero_skill_112_leaves",
        });
        Templates.Add("hero_skill_112_bullet", () =>
        {
            // The speed is for the fall from HeroSkill112's StartHeight of 7. The trail's second
            // argument is left at its default, unlike the letter's 0.08.
            var star = Wiring.With(new HeroSkill112Bullet { speed = 15, impactAssetKey = "hero_skill_112_burst" }, new Trail("fx_stardust"));
            // The picture sits 0.39 above the star's own position, and it is that position, not
            // the picture, which is compared with the road.
            star.AddPicture("hero_skills/wish-star", 0.85f).Position = new Vector2(0, 0.39f);
            return star;
        });
        Effect("hero_skill_112_ring", "wish-ring", DrawOrder.Behind);
        // The star passes this key to ExplosionObject.Burst along with its damage. The range of 4
        // belongs to the star alone; the hero's own strike uses a radius of 10.
        Blast("hero_skill_112_burst", "wish-burst", range: 4);
        Effect("hero_skill_112_leaves", "pet-hit");

        Signature(113, id => new Hero113Skill { skillId = id, exitDuration = 0.25f, sfxCast = "hero_5_skill" });

        Signature(115, id => new Hero115Skill
        {
            skillId = id, enterDuration = 0.9f, exitDuration = 0.9f, sfxCast = "hero_6_skill",
            projectileSample = "hero_skill_115_projectile", assetKeyStroke = "hero_skill_115_stroke",
        });
        // This projectile names its settings moveSpeed and explosionObj, where the other bullets
        // use speed and impactAssetKey.
        Templates.Add("hero_skill_115_projectile",
            () => Wiring.With(new Hero115SkillProjectile { moveSpeed = 17.9f, explosionObj = "hero_skill_115_explosion" }));
        // The widest of the three blasts, at 5.4 against 4 for the rocket and the star.
        Blast("hero_skill_115_explosion", "tram-burst", range: 5.4f);
        Effect("hero_skill_115_wake", "tram-wake", DrawOrder.Behind);
        Effect("hero_skill_115_stroke", "bell-stroke");
    }
}
