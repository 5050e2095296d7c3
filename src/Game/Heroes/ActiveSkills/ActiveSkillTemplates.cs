/*
 * Registers the heroes' active skills together with the bullets and impacts they use. A skill is
 * linked to its parts only by text keys: it names its bullet in assetKeyBullet, and the bullet
 * names its impacts, so a key must be spelt the same where it is used and where its template is
 * added. The templates are functions that build a new object when called. Three groups of skills
 * are registered by methods of their own, the rest here.
 */
namespace Skills;

public static partial class SkillTemplates
{
    static void RegisterActiveSkills()
    {
        RegisterHoveringSkills();
        RegisterPulsingSkills();
        RegisterStrikingSkills();

        Active(103, id => new Skill103 { skillId = id, assetKeyBullet = "skill_103_bullet", activeRange = 10, sfxCast = "skill_3" });
        Templates.Add("skill_103_bullet", () =>
        {
            var wheel = Wiring.With(new Skill103Bullet(), new Trail("fx_embers"));
            wheel.AddPicture("skills/wheel", 0.8f).Position = new Vector2(0, 0.62f);
            return wheel;
        });

        Active(110, id => new Skill110 { skillId = id, assetKeyBullet = "skill_110_bullet", sfxCast = "skill_10" });
        Templates.Add("skill_110_bullet", () => Bolt("skills/star", 0.7f, new Skill110Bullet
        {
            speed = 16, impactAssetKey = "skill_110_impact", assetKeySpecialImpact = "skill_110_impact_special",
        }, "fx_stardust"));
        // These two keys are the ones that the bullet above names as its usual and its special
        // impact; only the special one is given a range.
        Blast("skill_110_impact", "star-burst");
        Blast("skill_110_impact_special", "star-burst-special", range: 2.5f);

        Active(111, id => new Skill111 { skillId = id, assetKeyBullet = "skill_111_bullet", sfxCast = "skill_11" });
        Templates.Add("skill_111_bullet", () => Bolt("skills/chestnut", 0.8f, new FallingBullet
        {
            speed = 13, touchRadius = 0.5f, impactAssetKey = "skill_111_impact",
        }, "fx_embers"));
        Blast("skill_111_impact", "chestnut-burst");

        Active(112, id => new Skill112 { skillId = id, assetKeyBullet = "skill_112_bullet", sfxCast = "skill_12" });
        Templates.Add("skill_112_bullet", () =>
        {
            // This bullet takes a list of impact keys instead of one, and both need a template
            // below.
            var pumpkin = Wiring.With(new Skill112Bullet { assetKeysImpact = ["skill_112_impact", "skill_112_impact_2"] });
            pumpkin.AddPicture("skills/pumpkin", 1.1f);
            return pumpkin;
        });
        Blast("skill_112_impact", "pumpkin-burst", range: 7);
        Blast("skill_112_impact_2", "pumpkin-burst-sulk", range: 7);

        Active(115, id => new Skill115 { skillId = id, assetKeyBullet = "skill_115_bullet", sfxCast = "skill_15" });
        Templates.Add("skill_115_bullet", () =>
        {
            var ray = Wiring.With(new FallingBullet { speed = 45, groundHeight = 0.2f, impactAssetKey = "skill_115_impact" });
            // Shifts only the picture against the bullet; speed and groundHeight are set on the
            // bullet itself.
            ray.AddPicture("skills/ray", 1.5f).Position = new Vector2(-1.2f, 3.1f);
            return ray;
        });
        Blast("skill_115_impact", "ray-burst", range: 3);
    }
}
