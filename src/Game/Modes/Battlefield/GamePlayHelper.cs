using System.Numerics;
using Battle;
using Resource;
using VelBase.Pools;

namespace Modes;

/// <summary>Puts pooled things into the battle.</summary>
public static class GamePlayHelper
{
    /// <summary>The push at every spawn, and the lowest and highest pushes of jumps.</summary>
    public static readonly Vector2 StartForce = new(6, 2), PlayerRangeForceX = new(2.5f, 2.5f), MobRangeForceY = new(10, 12);

    /// <summary>The thing of that key, switched on at a place; nothing for an empty key.</summary>
    public static SceneObject? AsyncSpawn(string key, Vector2 position)
    {
        if (key == "" || PoolUtil.Rent(key) is not { } thing) return null;
        thing.Position = position;
        thing.Active = true;
        return thing;
    }

    public static void ShowHpTextInGame(Vector2 position, in BigNumber value, bool isCritical)
    {
        if (PoolUtil.Rent("text_hp_in_game") is not { } text) return;
        text.Position = position;
        text.Get<TextHpInGame>()!.InitData(value, isCritical);
    }
}
