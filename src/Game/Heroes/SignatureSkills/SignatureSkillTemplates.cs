namespace Skills;

public static partial class SkillTemplates
{
    static void EnterSignatureSkills()
    {
        Signature(101, id => new Hero101Skill
        {
            skillId = id, activeRange = 1.9f, exitDuration = 0.15f, sfxCast = "hero_1_skill", sfxPunch = ["hero_1_attack", "hit_enemy"],
        });
        Effect("hero_skill_101_impact", "bonk");

        Signature(102, id => new Hero102Skill { skillId = id, exitDuration = 0.15f, sfxCast = "hero_2_skill" });
        Effect("hero_skill_102_impact", "hot-hand");

        Signature(104, id => new HeroSkill104
        {
            skillId = id, exitDuration = 0.15f, sfxCast = "hero_4_skill", assetKeyWave = "hero_skill_104_wave",
        });
        Effect("hero_skill_104_wave", "bell-wave");

        Signature(109, id => new HeroSkill109
        {
            skillId = id, enterDuration = 0.4f, exitDuration = 0.5f, sfxCast = "hero_1_skill", assetKeyWave = "hero_skill_109_wave",
        });
        Effect("hero_skill_109_wave", "moon-wave");

        Signature(110, id => new HeroSkill110 { skillId = id, sfxCast = "hero_2_skill", assetKeyCrash = "hero_skill_110_crash" });
        Effect("hero_skill_110_crash", "anchor-crash");

        Signature(111, id => new HeroSkill111 { skillId = id, sfxCast = "hero_3_skill" });

        Signature(113, id => new Hero113Skill { skillId = id, exitDuration = 0.25f, sfxCast = "hero_5_skill" });
    }
}
