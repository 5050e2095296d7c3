/*
 * Plugs relics and artifacts into the game's registries for number tables, saves, start-up, battle
 * effects, wealth, automatic play and views. Register handles what differs between the two kinds,
 * and its private overload handles what both share. The services are handed over inside lambdas,
 * so a registry looks them up when it runs the lambda and not while registration is going on.
 */
using Artifacts;
using Relics;
using Treasures;

namespace PlayerData;

public static partial class PlayerService
{
    public static RelicService RelicService => Singleton.Of<RelicService>();
    public static ArtifactService ArtifactService => Singleton.Of<ArtifactService>();
}

/// <summary>Registers relics and artifacts. Called from the wing's Wiring.cs.</summary>
static class TreasureWiring
{
    public static void Register()
    {
        Tables.Add(() => RelicConfigData.Compute(Curves.Read<RelicConfigData.Numbers>("relics")));
        Tables.Add(() => ArtifactConfigData.Compute(Curves.Read<ArtifactConfigData.Numbers>("artifacts")));
        PlayerSaveLoadService.AddCollection<PlayerRelicCollection>(PlayerCollectionName.PLAYER_RELICS, "relic");
        PlayerSaveLoadService.AddCollection<PlayerArtifactCollection>(PlayerCollectionName.PLAYER_ARTIFACT, "artifact");
        PlayerService.AddToStart(StartOrder.relic, () => PlayerService.RelicService);
        PlayerService.AddToStart(StartOrder.artifact, () => PlayerService.ArtifactService);
        // The runners get a step of their own because it reaches into both services, which the two
        // steps above supply.
        PlayerService.AddToStart(StartOrder.treasures, () =>
        {
            PlayerService.RelicService.Relics.Runner.Follow();
            PlayerService.ArtifactService.Artifacts.Runner.Follow();
        });
        FighterTemplates.AddEffects("keepsake-wakes", "keepsake-calls", "state-strong");
        Register(EffectSource.relic, () => PlayerService.RelicService.Relics);
        Register(EffectSource.artifact, () => PlayerService.ArtifactService.Artifacts);
        PatientPlayer.AddHabit(FeatureType.relic, TreasureHabits.LookAfterRelics);
        PatientPlayer.AddHabit(FeatureType.artifact, TreasureHabits.LookAfterArtifacts);
        TreasureViews.Register();
    }

    /// <summary>
    /// Takes a function instead of the kind itself, so registering does not fetch the service.
    /// Effects, changes and owned treasures are read from the kind when they are asked for.
    /// </summary>
    static void Register(EffectSource source, Func<TreasureKind> kind)
    {
        EffectSources.Add(source, () => kind().Effects, () => kind().Changes);
        RichPlayer.AddWealth(() => kind().GetAll());
    }
}
