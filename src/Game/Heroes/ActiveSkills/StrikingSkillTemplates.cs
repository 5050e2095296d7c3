/*
 * Registers four active skills together with their effects. Each block gives Active an id and a
 * factory that sets the skill's timings, sounds and asset keys, then registers an effect under
 * each of those keys. Only the equal strings join the two, so rename a key in both places.
 */
namespace Skills;

public static partial class SkillTemplates
{
    static void RegisterStrikingSkills()
    {
        // sfxCast stays empty, so SkillBase plays no sound at the cast.
        Active(106, id => new Skill106
        {
            skillId = id, enterDuration = 0.3f, assetKeyThunder = "skill_106_thunder", assetKeyHair = "skill_106_hair",
            assetKeyLeaves = "skill_106_leaves", sfxStrike = "skill_6",
        });
        Blast("skill_106_thunder", "vane-bolt", range: 2, DrawOrder.Behind);
        Effect("skill_106_hair", "hair-rises");
        Effect("skill_106_leaves", "vane-fades", DrawOrder.Behind);

        // With enterDuration left at 0, the first Tick with a positive step already moves the
        // skill to Execute.
        Active(109, id => new Skill109
        {
            skillId = id, assetKeyHit = "skill_109_hit", assetKeyPuddle = "skill_109_puddle", assetKeyStarfish = "skill_109_starfish",
            sfxCast = "skill_9", sfxCrest = "skill_9_1",
        });
        Hit("skill_109_hit", "tide-hit");
        Effect("skill_109_puddle", "tide-puddle", DrawOrder.Behind);
        Effect("skill_109_starfish", "tide-starfish");

        Active(113, id => new Skill113
        {
            skillId = id, enterDuration = 0.4f, exitDuration = 0.3f, assetKeyFlare = "skill_113_flare", assetKeyStep = "skill_113_step",
            assetKeySinged = "skill_113_singed", assetKeyAshes = "skill_113_ashes", sfxCast = "skill_13",
        });
        Effect("skill_113_flare", "bonfire-flare", DrawOrder.Behind);
        Effect("skill_113_step", "bonfire-step", DrawOrder.Behind);
        Hit("skill_113_singed", "singed");
        Effect("skill_113_ashes", "bonfire-ashes", DrawOrder.Behind);

        // SkillBase renews the night in each frame while the skill runs, so it also covers the 0.5
        // seconds before Execute and the 1.2 seconds of Exit.
        Active(118, id => new Skill118
        {
            skillId = id, enterDuration = 0.5f, exitDuration = 1.2f,
            places = [(new(-2.2f, -0.36f), false), (new(2.57f, -0.36f), false), (new(-3.75f, -1), true), (new(3.75f, -1), true)],
            night = new Night(Color.Parse("#16305E").Fade(0.5f), Color.Parse("#2C5E86").Fade(0.3f)),
            assetKeyImpact = "skill_118_impact", assetKeySleep = "skill_118_sleep", sfxCast = "skill_18", sfxSlap = "skill_18_1",
        });
        Effect("skill_118_impact", "sea-slap");
        Effect("skill_118_sleep", "sea-sleeps");
    }
}
