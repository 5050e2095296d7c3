using Config;
using Player;
using VelBase.Singletons;

namespace PlayerData;

public static partial class PlayerService
{
    public static HeroService HeroService => Singleton.Of<HeroService>();
}

public static partial class Wiring
{
    static partial void Heroes()
    {
        Tables.Add(HeroConfigData.Compute);
    }
}
