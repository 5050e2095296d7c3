/*
 * Runs two separate boards over one saved record, each with its own learnt nodes, unspent points
 * and messages. The constructor loads the record, builds both boards from the same table, then
 * subscribes them to the hero service, whose events bring in new points. Learning happens on the
 * boards, which save through this service, while Effects joins their results for the rest of the
 * game.
 */
namespace Mastery;

/// <summary>The boards on which the player spends points from hero levels: mastery for levels up to 100, ascension for those beyond.</summary>
public sealed class MasteryService : PlayerServiceBase<PlayerMasteryCollection>
{
    public MasteryService()
    {
        CreateOrLoadPlayerCollection();
        var (table, heroes) = (Singleton.Of<LoadResourceService>().LoadCsv<MasteryConfigData>(), PlayerService.HeroService);
        // The lambdas read Collection at each call instead of capturing its present value, so the
        // board follows when the record is replaced.
        Mastery = new PointBoard<PlayerMastery>(table.Mastery,
            () => Collection.MasteryOwned, () => Collection.MasteryPoint, points => Collection.MasteryPoint = points)
        {
            TotalPoints = heroes.GetTotalMasteryPoint, Save = SavePlayerCollection, ResetSource = SpendSource.reset_mastery, ResetPrice = table.ResetPrice,
            Learned = MessageId.mastery_buff_learned, Emptied = MessageId.mastery_reset_point,
        };
        Ascension = new PointBoard<PlayerAscension>(table.Ascension,
            () => Collection.AscensionOwned, () => Collection.AscensionPoint, points => Collection.AscensionPoint = points)
        {
            TotalPoints = heroes.GetTotalAscensionPoint, Save = SavePlayerCollection, ResetSource = SpendSource.reset_ascension, ResetPrice = table.ResetPrice,
            Learned = MessageId.ascension_buff_learned, Emptied = MessageId.ascension_reset_point,
        };
        heroes.MasteryPointEarned += Mastery.Earn;
        heroes.AscensionPointEarned += Ascension.Earn;
    }

    public PointBoard Mastery { get; }
    public PointBoard Ascension { get; }

    /// <summary>Whether any hero has gone beyond level 100.</summary>
    public bool HasAscension => Ascension.TotalPoints() > 0;

    public IEnumerable<EffectData> Effects => Mastery.Effects.Concat(Ascension.Effects);

    /// <summary>Listeners read the boards again, since the new record may hold other levels.</summary>
    public override void UpdatePlayerCollection()
    {
        // Must come before the messages, or listeners would read levels from the old record.
        base.UpdatePlayerCollection();
        this.Pub(MessageId.mastery_reset_point);
        this.Pub(MessageId.ascension_reset_point);
    }

    protected override PlayerMasteryCollection CreateCollection()
    {
        var record = base.CreateCollection();
        record.MasteryPoint = PlayerService.HeroService.GetTotalHeroLevel();
        return record;
    }
}
