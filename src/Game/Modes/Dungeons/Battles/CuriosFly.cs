/*
 * Times the thrown curios with one clock that restarts whenever the boss enters its attack state.
 * OnUpdate advances the clock and shows a breaking effect as each curio lands, while OnDraw places
 * those in flight on an arc from the boss's chest to the hero's. The clock starts at
 * float.MaxValue, past each landing, so nothing flies before the first attack.
 */
namespace Dungeons;

/// <summary>Draws the unsold curios that the boss of the relic dungeon throws at the hero.</summary>
public sealed class CuriosFly : Drawable
{
    /// <summary>Seconds that each curio flies, and seconds between two of them. The first one arrives with the damage.</summary>
    const float Flight = FighterTemplates.CurioFlight, Apart = 0.14f;
    const float Width = 118, Arc = 170, Turn = 400;

    static readonly Sprite[] s_curios = [Art.Sprite("fights/vase"), Art.Sprite("fights/book"), Art.Sprite("fights/clock")];

    ManagerModeDungeon _battle = null!;
    IAgent? _antiquary;
    float _time = float.MaxValue;
    bool _isThrowing;

    protected override void OnCreated()
    {
        Layer = DrawOrder.Effects;
        _battle = Get<ManagerModeDungeon>()!;
    }

    protected override void OnUpdate(float seconds)
    {
        _antiquary = _battle.Boss;
        if (_antiquary == null || _battle.Player is not { SkeletonAnim: var hero }) return;
        bool isThrowing = _antiquary.AgentStates.CurrentState == StateDefine.Attack;
        float before = _time;
        // Only the change into the attack state restarts the clock, so an attack that lasts many
        // frames throws once.
        _time = isThrowing && !_isThrowing ? 0 : _time + seconds;
        _isThrowing = isThrowing;
        for (int curio = 0; curio < s_curios.Length; curio++)
        {
            float lands = Flight + curio * Apart;
            // A landing counts in the one frame whose step crosses it, however long that frame is.
            if (before < lands && _time >= lands) FxAttack.Show("fx_curio-breaks", hero.Chest);
        }
    }

    protected override void OnDraw(Painter painter)
    {
        if (_antiquary is not { SkeletonAnim: var thrower } || _battle.Player is not { SkeletonAnim: var hero }) return;
        for (int curio = 0; curio < s_curios.Length; curio++)
        {
            // The second curio starts at 0.14 s: until then its part is 0 or less, and it isn't
            // drawn.
            float part = (_time - curio * Apart) / Flight;
            if (part is <= 0 or >= 1) continue;
            var place = Moment.PlaceOnArc(thrower.Chest, hero.Chest, part, Arc);
            Moment.DrawSprite(painter, s_curios[curio], place, Width, Color.White, Turn * part * thrower.Facing);
        }
    }
}
