/*
 * Registers the hovering skills with the bullets and effects they call up. A skill is tied to its
 * parts by string keys: its factory stores a key such as skill_101_bullet, and the skill later
 * passes it to PoolUtil.Rent, so both spellings must agree. The heights steer the logical position
 * from which a skill shoots, while seat, arrival and departure, in drawing units, move just its
 * picture. The cup points at the end of the class become candle positions when skill 102 is built.
 */
namespace Skills;

public static partial class SkillTemplates
{
    static void RegisterHoveringSkills()
    {
        // While the skill executes, its goal height switches between 4.5 + 0.75 = 5.25 and 4.5 -
        // 0.75 = 3.75 every 1.5 seconds.
        Active(101, id => new Skill101
        {
            skillId = id, exitDuration = 0.3f, startHeight = 4.5f, height = 4.5f, exitHeight = 4.5f, offsetY = 0.75f, bobPeriod = 1.5f,
            seat = new(335, 380), arrival = new(420, 60), arrivalTime = 0.3f, departure = new(60, 260),
            bulletAssetKey = "skill_101_bullet", assetKeyLeaves = "skill_101_leaves", sfxCast = "skill_1",
        });
        // Skill101 asks the rented object for a HomingBullet and silently skips the shot if it
        // gets none, so the type built here must stay a HomingBullet or derive from it.
        Templates.Add("skill_101_bullet", () =>
        {
            var spark = Wiring.With(new HomingBullet { moveSpeed = 16, rotateSpeed = 900, impactAssetKey = "skill_101_impact" });
            spark.AddPicture("skills/skill-101-shot", 0.9f);
            return spark;
        });
        Hit("skill_101_impact", "moth-hit");
        Effect("skill_101_leaves", "moth-dust");

        // A cup's offset from the chandelier's middle is scaled by 0.9, like the picture in
        // Skill102, and its Y is negated because the drawing counts downwards. The first cup gives
        // (44 - 247, 112 - 104) = (-203, 8), then (-182.7, -7.2), and with the candle's offset
        // (-182.7, 32.8). The eighth candle lands after 7 * 0.06 + 0.16 = 0.58 seconds, so an
        // enterDuration below that would start the chord too early.
        Active(102, id => new Skill102
        {
            skillId = id, enterDuration = 0.7f, startHeight = 5, height = 5, exitHeight = 5, seat = new(-150, 350), arrival = new(0, 420),
            arrivalTime = 0.25f, bulletPositions = [.. s_cups.Select(cup => (cup - s_chandelier) * new Vector2(0.9f, -0.9f) + s_candle)],
            bulletAssetKey = "skill_102_bullet", assetKeyChord = "skill_102_chord", assetKeyLeaves = "skill_102_leaves",
            sfxCast = "skill_2",
        });
        Templates.Add("skill_102_bullet", () =>
        {
            var candle = Wiring.With(new Skill102Bullet { moveSpeed = 40, rotateSpeed = 3000, impactAssetKey = "skill_102_impact" });
            // This is the size in flight: Stand shrinks the candle while it is in its cup, and
            // Launch sets the object's scale back to 1.
            candle.AddPicture("skills/candle", 0.84f);
            return candle;
        });
        Effect("skill_102_chord", "choir-chord");
        Hit("skill_102_impact", "candle-hit");
        Effect("skill_102_leaves", "choir-leaves");

        // The logical position sinks from 10 towards 5 at the default followSpeed of 5, so after
        // the 0.4 seconds of entering it is still near 5.7.
        Active(105, id => new Skill105
        {
            skillId = id, enterDuration = 0.4f, exitDuration = 0.6f, startHeight = 10, height = 5, exitHeight = 10,
            seat = new(352, 372), arrival = new(400, 300), arrivalTime = 0.5f, departure = new(-40, 420),
            bulletAssetKey = "skill_105_bullet", assetKeyDives = "skill_105_dives", assetKeyLeaves = "skill_105_leaves",
            sfxCast = "skill_5",
        });
        Templates.Add("skill_105_bullet", () =>
        {
            var parcel = Wiring.With(new Skill105Bullet { speed = 16, impactAssetKey = "skill_105_impact" });
            parcel.AddPicture("skills/parcel", 0.88f);
            return parcel;
        });
        Effect("skill_105_dives", "crow-dives", DrawOrder.Behind);
        Hit("skill_105_impact", "parcel-hit");
        Effect("skill_105_leaves", "crow-leaves");

        // Equal arrival and departure make the picture leave the way it came. The goal height
        // alternates between 5 and 4 every 2 seconds during execution.
        Active(114, id => new Skill114
        {
            skillId = id, enterDuration = 0.6f, exitDuration = 0.7f, startHeight = 11.25f, height = 4.5f, exitHeight = 11.25f,
            offsetY = 0.5f, bobPeriod = 2, seat = new(345, 336), arrival = new(420, 200), arrivalTime = 0.6f, departure = new(420, 200),
            bulletAssetKey = "skill_114_bullet", assetKeyAim = "skill_114_aim", sfxCast = "skill_14",
        });
        Templates.Add("skill_114_bullet", () =>
        {
            var shot = Wiring.With(new Skill114Bullet { speed = 20, startFxAssetKey = "skill_114_muzzle", impactAssetKey = "skill_114_impact" });
            shot.AddPicture("skills/skill-114-shot");
            return shot;
        });
        Effect("skill_114_aim", "gunner-aims");
        Effect("skill_114_muzzle", "gunner-shoots");
        Blast("skill_114_impact", "tin-burst");

        // With firstSeat = 1 the search begins at a lower seat, where HoveringHelper turns the
        // offset (420, 60) into a level slide of 480 units.
        Active(116, id => new Skill116
        {
            skillId = id, enterDuration = 0.4f, exitDuration = 1.1f, startHeight = 9.375f, height = 3.75f, exitHeight = 9.375f,
            offsetY = 0.5f, bobPeriod = 2, firstSeat = 1, seat = new(375, 272), arrival = new(420, 60), departure = new(420, 60), night = Night.Ink,
            bulletAssetKey = "skill_116_bullet", startAssetKey = "skill_116_start", assetKeyLast = "skill_116_last", sfxCast = "skill_16",
        });
        Templates.Add("skill_116_bullet", () =>
        {
            // Each key in assetKeysImpact needs its own Blast below.
            var rocket = Wiring.With(new Skill116Bullet
            {
                moveSpeed = 14, rotateSpeed = 2000, arcHeight = 1.1f, assetKeysImpact = ["skill_116_flower", "skill_116_heart", "skill_116_star"],
            }, new Trail("fx_embers"));
            rocket.AddPicture("skills/rocket", 0.85f);
            return rocket;
        });
        Effect("skill_116_start", "maestro-starts", DrawOrder.Behind);
        Blast("skill_116_flower", "firework-flower", range: 2);
        Blast("skill_116_heart", "firework-heart", range: 2);
        Blast("skill_116_star", "firework-star", range: 2);
        Effect("skill_116_last", "firework-last", DrawOrder.Behind);
    }

    /// <summary>Points of the cups in the chandelier's drawing.</summary>
    static readonly Vector2[] s_cups =
        [new(44, 112), new(102, 123), new(160, 132), new(218, 137), new(276, 137), new(334, 132), new(392, 123), new(450, 112)];
    /// <summary>Middle of the chandelier in that drawing, and offset from a cup to its candle's middle.</summary>
    static readonly Vector2 s_chandelier = new(247, 104), s_candle = new(0, 40);
}
