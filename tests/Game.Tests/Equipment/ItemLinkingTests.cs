/*
 * Checks the rules of item links: a link can rise to the lowest level among its items, and each of
 * its levels strengthens one hero stat. Tests pick a link by type and id, bring its items to the
 * wanted levels with Raise, then call Enhance and compare levels, stats or badges. Raising the
 * items does not raise the link; that takes the call to Enhance. The last test covers stored names
 * and a replaced record.
 */
using System.Text.Json;
using ItemLinking;
using VelFirebase.VelFirebaseFirestore;

namespace Equipment;

public sealed class ItemLinkingTests : GameTest
{
    static ItemLinkingService Service => PlayerService.ItemLinkingService;

    static ItemLinkingConfigCsv Link(ItemLinkingType type, int id = 1) =>
        Service.Links.Single(link => link.Kind.Type == type && link.Id == id);

    static double Stat(StatType type) => PlayerService.PlayerStatsService.GetPlayerStat(type).GetValueInDouble();

    /// <param name="levels">Level of each item, 0 if it is not owned. Any further items get the last level.</param>
    static void Raise(ItemLinkingConfigCsv link, params ReadOnlySpan<int> levels)
    {
        // Levels are only ever raised, so a second call with higher numbers continues from the
        // first. At least one level must be given, since an empty list would lead to index -1.
        var things = link.Kind.Things;
        for (int i = 0; i < link.Items.Count; i++)
        {
            int id = link.Items[i], level = levels[Math.Min(i, levels.Length - 1)];
            if (level > 0 && !things.IsOwned(id)) things.Earn(id, 1);
            while (things.GetLevel(id) < level)
            {
                things.Earn(id, things.GetCopiesNeeded(id));
                things.Enhance(id);
            }
        }
    }

    /// <summary>
    /// With levels 5, 12 and 9 the link reaches 5. With 5, 0 and 9 one item is not owned, so it
    /// cannot rise at all.
    /// </summary>
    [Theory]
    [InlineData(new[] { 5, 12, 9 }, 5)]
    [InlineData(new[] { 5, 0, 9 }, 0)]
    [InlineData(new[] { 1, 1, 1 }, 1)]
    [InlineData(new[] { 100, 100, 100 }, 100)]
    public void A_link_rises_to_the_lowest_level_of_its_items(int[] levels, int risen)
    {
        var link = Link(ItemLinkingType.skill);
        Raise(link, levels);
        Assert.Equal(risen > 0, Service.CanEnhance(link));
        // The tuple is evaluated from left to right, so the level is read after the enhancement.
        Assert.Equal((risen > 0, risen), (Service.Enhance(link), Service.GetLinkingLevel(link)));
        // Raising the first item helps only if it alone had the lowest level.
        Raise(link, Math.Min(100, levels[0] + 1), levels[1], levels[2]);
        // From 5, 12, 9 the first item goes to 6 and the link follows. In the other cases another
        // item holds it back, or 100 is already reached.
        Assert.Equal(risen == 5, Service.Enhance(link));
        Assert.Equal(Math.Min(100, Service.GetLinkingLevel(link) + 1), Service.GetLinkingNextLevel(link));
    }

    [Theory]
    [InlineData(ItemLinkingType.gear_weapon, StatType.attack)]
    [InlineData(ItemLinkingType.pet, StatType.health)]
    [InlineData(ItemLinkingType.skill, StatType.attack)]
    public void Each_level_makes_the_hero_stronger_and_badges_wait_until_links_are_unlocked(ItemLinkingType type, StatType stat)
    {
        var (link, other) = (Link(type, id: 2), Link(type, id: 1));
        // What the other link gives must not weaken this one.
        Raise(other, 100);
        Service.Enhance(other);
        Raise(link, 7);
        var marks = PlayerService.NotificationService;
        // The link could already rise here, so only the closed gates keep the badge away.
        Assert.Equal(ShowNotificationType.none, marks.CheckCanShowNotification(NotificationType.item_linking));
        Gates.OpenAll();
        Assert.Equal(ShowNotificationType.dot, marks.CheckCanShowNotification(link.Kind.Mark));

        // Read after the items were raised, so that only the link's own levels count.
        double before = Stat(stat);
        Assert.True(Service.Enhance(Service.Links));
        // Seven levels of 0.1% must give the full 0.7% on top of the other link, so the two links
        // multiply.
        Assert.Equal(1.007, Stat(stat) / before, 5);
        Assert.Equal(ShowNotificationType.none, marks.CheckCanShowNotification(NotificationType.item_linking));
    }

    [Fact]
    public void Links_keep_their_stored_names_and_another_record_replaces_them()
    {
        const string record = """{"PetLinkingOwned":{"1":{"Id":1,"Type":1,"Level":4}}}""";
        var stored = JsonSerializer.Deserialize<PlayerItemLinkingCollection>(record, SaveJson.Options)!;
        // The odd capitals in linking_LEVEL belong to the stored format and must stay.
        Assert.Equal("""{"1":{"linking_id":1,"linking_type":1,"linking_LEVEL":4}}""",
            JsonSerializer.Serialize(FirestoreUtils.ToDocument(stored)["linking_pet"], SaveJson.Options));

        var link = Link(ItemLinkingType.pet);
        Raise(link, 6, 6, 6);
        double before = Stat(StatType.health);
        Service.Enhance(link);
        Singleton.Of<PlayerSaveLoadService>().Of<PlayerItemLinkingCollection>().SaveData(stored);
        this.Pub(MessageId.select_snapshot_finish, true);
        // The link had reached 6, but only the 4 levels of the new record may count now.
        Assert.Equal(1.004, Stat(StatType.health) / before, 5);
        Assert.True(Service.Enhance(link));
        // The items are still at level 6, so the link can climb again. The rise must show in the
        // stored object itself, which the service therefore keeps and changes.
        Assert.Equal((6, 6), (Service.GetLinkingLevel(link), stored.PetLinkingOwned[1].Level));
    }
}
