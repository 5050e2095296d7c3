/*
 * Registers skills that work through effects around the hero instead of bullets of their own, with
 * the objects and effects they show. Keys link the two sides, so a key changed in a skill's
 * factory must change in its registration too. Skills 117 and 121 also set the heights and seats
 * of HoveringSkill, which move a logical position and a picture separately.
 */
namespace Skills;

public static partial class SkillTemplates
{
    static void RegisterPulsingSkills()
    {
        Active(104, id => new Skill104 { skillId = id, assetKeyMug = "skill_104_mug", sfxCast = "skill_4" });
        // The mug can outlast the skill that called it, so it holds the keys of its steam, gulp
        // and blow itself. Skill104 fetches it as a LastingEffectView, from which this type must
        // derive.
        Templates.Add("skill_104_mug", () => Wiring.With(new Skill104Mug
        {
            assetKeySteam = "skill_104_steam", assetKeyGulp = "skill_104_gulp", assetKeyBlow = "skill_104_blow",
        }));
        Effect("skill_104_steam", "cocoa-steam");
        Effect("skill_104_gulp", "cocoa-gulp");
        Effect("skill_104_blow", "cocoa-hit");

        Active(107, id => new Skill107
        {
            skillId = id, exitDuration = 0.3f, night = new Night(Color.Parse("#222A62").Fade(0.62f), Color.Parse("#3A5294").Fade(0.42f)),
            assetKeyToll = "skill_107_toll", assetKeySleep = "skill_107_sleep", sfxCast = "skill_7",
        });
        Effect("skill_107_toll", "toll", DrawOrder.Behind);
        Effect("skill_107_sleep", "sleep");

        Active(108, id => new Skill108
        {
            skillId = id, exitDuration = 0.4f, assetKeyRoll = "skill_108_roll", assetKeyCough = "skill_108_cough",
            assetKeyLeaves = "skill_108_leaves", sfxCast = "skill_8",
        });
        Effect("skill_108_roll", "smoke-roll", DrawOrder.Behind);
        Hit("skill_108_cough", "cough");
        Effect("skill_108_leaves", "smoke-leaves");

        // The slide to the seat takes 0.8 seconds and so goes on for 0.2 seconds after the 0.6
        // seconds of entering. With followSpeed 1.5, the 0.9 seconds of leaving close about 74% of
        // the gap to exitHeight, so the logical position gets to roughly 9.5, not 11.25.
        Active(117, id => new Skill117
        {
            skillId = id, enterDuration = 0.6f, exitDuration = 0.9f, leadTime = 0.25f,
            startHeight = 4.5f, height = 4.5f, exitHeight = 11.25f, offsetY = 0.5f, bobPeriod = 2, followSpeed = 1.5f, seat = new(350, 392), arrival = new(420, -60), arrivalTime = 0.8f,
            departure = new(60, 480), night = Night.Ink,
            assetKeyChorus = "skill_117_chorus", assetKeyHit = "skill_117_hit", assetKeyFlowers = "skill_117_flowers", sfxCast = "skill_17",
        });
        Effect("skill_117_chorus", "song-chorus");
        Hit("skill_117_hit", "song-hit");
        Effect("skill_117_flowers", "song-flowers");

        Active(119, id => new Skill119
        {
            skillId = id, exitDuration = 0.35f, leadTime = 0.2f, night = Night.Ink,
            assetKeyCoin = "skill_119_coin", assetKeyExplosion = "skill_119_explosion", assetKeyImpactMoney = "skill_119_money",
            assetKeyLuck = "skill_119_luck", assetKeyLeaves = "skill_119_leaves", sfxCast = "skill_19",
        });
        Effect("skill_119_coin", "well-coin", DrawOrder.Behind);
        Effect("skill_119_explosion", "well-spills", DrawOrder.Behind);
        Hit("skill_119_money", "well-splash");
        Effect("skill_119_leaves", "well-leaves");
        Templates.Add("skill_119_luck", () => Wiring.With(new Skill119Luck()));

        // Despite its ending, the key skill_120_impact names the fissure object; the effect for a
        // hit is skill_120_hit.
        Active(120, id => new Skill120
        {
            skillId = id, enterDuration = 0.3f, exitDuration = 1, night = Night.Ink, assetKeyFissure = "skill_120_impact",
            assetKeyEmbers = "skill_120_embers", assetKeyHit = "skill_120_hit", sfxCast = "skill_20",
        });
        Templates.Add("skill_120_impact", () => Wiring.With(new Skill120Fissure()));
        Effect("skill_120_embers", "hearth-embers");
        Hit("skill_120_hit", "hearth-hit");

        // The negative seat puts the picture ahead of the hero, since seat.X counts the distance
        // behind. Arrival is required, so default is written out: the picture appears in its seat
        // without sliding. The goal height alternates between 4.5 and 1.5 every 2 seconds, but
        // followSpeed 1 closes only about 86% of a gap in that time, so neither is quite reached.
        Active(121, id => new Skill121
        {
            skillId = id, enterDuration = 1, exitDuration = 1, leadTime = 0.38f,
            startHeight = 3, height = 3, exitHeight = 3, offsetY = 1.5f, bobPeriod = 2, followSpeed = 1, seat = new(-290, 290), arrival = default,
            night = new Night(Palette.Ink.Fade(0.7f), Palette.Ink.Fade(0.5f)),
            assetKeySoul = "skill_121_soul", assetKeySwing = "skill_121_swing", assetKeyImpact = "skill_121_impact",
            assetKeyLeaves = "skill_121_leaves", sfxCast = "skill_21",
        });
        Effect("skill_121_soul", "soul-trail");
        Effect("skill_121_swing", "giant-swings", DrawOrder.Behind);
        Hit("skill_121_impact", "lamp-new");
        Effect("skill_121_leaves", "lamps-stay", DrawOrder.Behind);
    }
}
