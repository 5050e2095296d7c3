using Ring;

namespace Dungeons;

/// <summary>Lets <see cref="PatientPlayer"/> use every dungeon key, one level lower after a defeat and one higher after a victory.</summary>
sealed class DungeonHabits
{
    /// <summary>The dungeon that was visited last; null once its next level is chosen.</summary>
    GameplayMode? _visited;
    bool _hasWon;

    static DungeonService Service => PlayerService.DungeonService;

    public DungeonHabits() => this.Sub<AwayMessage, bool>(AwayMessage.decided, isWon => _hasWon = isWon);

    public void Visit()
    {
        if (Scene.Find<ScreenDungeonRing>() is { } forge) Forge(forge);
        if (!PatientPlayer.IsFree) return;
        if (_visited is { } last) Service.SetSelectedDungeonLevel(last, Service.GetSelectedDungeonLevel(last) + (_hasWon ? 1 : -1));
        _visited = null;
        var next = Dungeon.All.FirstOrDefault(dungeon =>
            PlayerService.UnlockFeatureService.IsUnlocked(dungeon.Feature) && Service.CanEnterDungeon(dungeon.Mode));
        if (next == null || next.Mode == GameplayMode.ring_dungeon && !LightFire()) return;
        _visited = next.Mode;
        Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(next.Mode).Forget();
    }

    /// <summary>Begins a run at the forge, where the best heroes improve the ring.</summary>
    static bool LightFire()
    {
        var company = PlayerService.HeroService.GetAllHeroesOwned().Select(Service.GetRingDungeonHeroPoint).OrderDescending();
        int points = company.Take(DungeonConstant.RING_DUNGEON_SEATS).Sum();
        return Service.OnEnterRingDungeon(points, isSweep: false).LogicCode == LogicCode.SUCCESS;
    }

    /// <summary>Forges rings for <see cref="RichPlayer"/>, as if after many runs.</summary>
    public static void FillRingBox()
    {
        for (int rings = PlayerService.RingService.GetRingOwnedNumber(); rings < 12; rings++)
        {
            PlayerService.MoneyService.AddMoney(MoneyType.dungeon_ring_key, 1);
            Service.OnEnterRingDungeon(heroPoint: rings, isSweep: true);
            while (Service.RingRun is { } run)
            {
                Service.OnSelectRingDungeonCard(run.RingDungeonCards[0]);
                Service.OnWinRingDungeonFloor();
            }
        }
        RingHabit.WearBest();
    }

    /// <summary>Continues the run at the forge, always on the easiest floor.</summary>
    static void Forge(ScreenDungeonRing forge)
    {
        if (forge.IsOver) forge.OpenGameCampaign();
        else if (Service.RingRun is { IsFighting: false } run && !forge.IsSettling)
            forge.Play(run.RingDungeonCards.MinBy(card => card.CardEffectRarity)!);
    }
}
