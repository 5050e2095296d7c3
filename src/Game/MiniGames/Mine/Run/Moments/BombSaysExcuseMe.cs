/*
 * Animates a bomb from the touch to the bang, driven by three events of the mine. On excused, the
 * bomb speaks and swells for the length of the fuse while its neighbours duck. On exploded, the
 * bang is shown and the hook blackened. Walking things that were blasted, or that exploded
 * themselves, run off to the side. The tweens here only accompany the fuse; the bang waits for its
 * own event.
 */
namespace Miner;

/// <summary>
/// A touched bomb says "excuse me", and everything near it ducks. Half a second later it goes off, and rats run away without their loads.
/// </summary>
public sealed class BombSaysExcuseMe : MineMoment
{
    const float Swelling = 0.3f, Ducking = 0.12f;
    /// <summary>Cells a second at which a rat runs away, and cells that it runs beyond the edge.</summary>
    const float Runs = 11, Beyond = 3;

    static readonly Vector2 s_ducked = new(1.1f, 0.78f), s_mouth = new(0.9f, -0.7f), s_star = new(0.5f, -0.8f);

    /// <summary>
    /// Read anew at each use, so fuse, radius and width belong to the current run's ground.
    /// </summary>
    static MineGroundCsv Ground => PlayerService.MinerService.Run.Ground;

    protected override void Follow(MineEvent what)
    {
        switch (what)
        {
            case { Type: MineEventType.excused, Thing: { } bomb }: Excuse(bomb); break;
            case { Type: MineEventType.blasted, Thing: { Kind.Walks: true } rat }: RunAway(rat); break;
            case { Type: MineEventType.exploded, Thing: { } bomb }:
                // Some bombs walk themselves, and their runner leaves just like that of a blasted
                // rat.
                if (bomb.Kind.Walks) RunAway(bomb);
                ShowEffect("mine-bang", bomb.Place);
                Screen.Ground.Hook.Blacken();
                AudioUtil.PlaySfx("mine_bang");
                break;
        }
    }

    void Excuse(MineThing bomb)
    {
        Say(GetLocalizedString("mine_excuse_me"), bomb.Place, s_mouth, Ground.Fuse);
        ShowEffect("mine-fuse", bomb.Place + s_star);
        Screen.Winch.Act("crank_duck", 0.95f);
        AudioUtil.PlaySfx("letter_open");
        var swelling = Screen.Ground.Find(bomb);
        Tween.Run(this, "swells", Ground.Fuse, t => swelling.Stretch = new Vector2(1 + Swelling * t), Ease.QuadIn);
        // The bomb is left out because the swelling tween already sets its Stretch. A thing
        // exactly at the radius still ducks.
        MineThingView[] near = [.. ManagerModeMine.Field!.Things
            .Where(thing => thing != bomb && Vector2.Distance(thing.Place, bomb.Place) <= Ground.Bang).Select(Screen.Ground.Find)];
        Tween.Run(this, "ducks", Ducking, t =>
        {
            foreach (var thing in near) thing.Stretch = Vector2.Lerp(Vector2.One, s_ducked, t);
        });
    }

    void RunAway(MineThing rat)
    {
        // The runner is a separate figure, so it doesn't depend on the rat's view in the ground.
        // Hiding it at the end frees it for reuse.
        var runner = this.Spare(() => new FigureImage("miner_0"));
        runner.Puppet.Play("run", loop: true);
        // Takes the nearer side; from the exact middle it runs right. On a ground 22 cells wide, a
        // rat at 5 would run to -3, which is 8 cells in about 0.73 seconds.
        runner.FacesLeft = rat.Place.X < Ground.Width / 2f;
        var edge = rat.Place with { X = runner.FacesLeft ? -Beyond : Ground.Width + Beyond };
        Tween.Run(runner, "runs", Vector2.Distance(rat.Place, edge) / Runs, t =>
        {
            var place = PlaceOf(Vector2.Lerp(rat.Place, edge, t));
            runner.Anchored(0, 0, 0, 0, place.X, place.Y - MineThingView.RatFeet);
        }, Ease.Linear).Then(() => runner.Visible = false);
    }
}
