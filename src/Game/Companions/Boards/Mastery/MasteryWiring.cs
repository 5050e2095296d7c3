using Boards;
using Mastery;

namespace PlayerData;

public static partial class PlayerService
{
    public static MasteryService MasteryService => Singleton.Of<MasteryService>();
}

/// <summary>Called from the wing's Wiring.cs.</summary>
static class MasteryWiring
{
    static MasteryService Service => PlayerService.MasteryService;

    public static void Register()
    {
        Tables.Add(() => MasteryConfigData.Compute(Curves.Read<MasteryConfigData.Numbers>("mastery")));
        PlayerSaveLoadService.AddCollection<PlayerMasteryCollection>(PlayerCollectionName.PLAYER_MASTERY, "mastery");
        PlayerService.AddToStart(StartOrder.mastery, () => Service);
        EffectSources.Add(EffectSource.mastery, () => Service.Effects, MessageId.mastery_buff_learned, MessageId.mastery_reset_point,
            MessageId.ascension_buff_learned, MessageId.ascension_reset_point);

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.mastery);
        var marks = PlayerService.NotificationService;
        marks.Add(NotificationType.mastery_normal, FeatureType.mastery, () => Service.Mastery.HasNews);
        marks.Add(NotificationType.mastery_ascension, FeatureType.mastery, () => Service.Ascension.HasNews);
        MainMenuEntries.AddPage(SheetType.sheet_hero, 3, SheetType.sheet_mastery, "mastery_page", NotificationType.mastery, FeatureType.mastery);
        Templates.Add<SheetMasteryUI>(nameof(SheetType.sheet_mastery));
        Templates.Add<CheatMastery>(nameof(CheatMastery));
        PatientPlayer.AddHabit(FeatureType.mastery, () => LearnAll(Service.Mastery));
        PatientPlayer.AddHabit(FeatureType.mastery, () => LearnAll(Service.Ascension));
        RichPlayer.AddWealth(() =>
        {
            foreach (var board in new[] { Service.Mastery, Service.Ascension })
            {
                board.Earn(board.Nodes.Sum(node => node.levelMax * node.cost));
                LearnAll(board);
            }
        });
    }

    /// <summary>Spends a board's points, always on the node that adds most to what the player has of its kind.</summary>
    static void LearnAll(PointBoard board)
    {
        while (board.Nodes.Where(board.CanLearn).MaxBy(GetGain) is { } node) board.Learn(node);
    }

    static float GetGain(BoardNode node)
    {
        var kind = KindOf(node.effect);
        // Each further effect helps less if such effects are added to each other, but as much as the first if they multiply each other.
        float has = kind.Calculation == CalculationType.multiply_each ? 0
            : PlayerService.EffectService.GetEffectData(node.effect.effectType).Where(effect => KindOf(effect) == kind).Sum(effect => effect.effectValue);
        // After a lost boss fight, nodes for what was missing count three times as much.
        bool isHealth = node.effect is { effectType: EffectType.stat_change, effectTargetId: (int)StatType.health };
        float need = PlayerService.CampaignService.LostBoss is { } boss && isHealth == (boss.Missing == StatType.health) ? 3 : 1;
        return PatientPlayer.GetWorth(node.effect) * need * node.enhanceEffectValue / (1 + has);
    }

    static (int Target, CalculationType Calculation) KindOf(EffectData effect) => (effect.effectTargetId, effect.effectCalculation);
}
