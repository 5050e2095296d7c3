/*
 * Puts a small wing of hats and coats into a running Room and checks how owning and wearing reach
 * the hero's attack, the change messages and the list behind a worn place. The constructor makes a
 * fresh record, while the Room's prepare callback creates both kinds, ties them to resource types
 * and registers the list's template. Both kinds reach the record through lambdas over a static
 * field, so a test can swap the record and keep the kinds. The widgets take the hat kind from a
 * static field too, so it has to be set before one is built.
 */
using Collectibles;
using Skills;

namespace Views;

/// <summary>A wing with hats and coats: two kinds in one record, each worn in a single place and seen in a list behind it.</summary>
[Collection("Game")]
public sealed class WornThingsTests : IDisposable
{
    static Record s_record = new();
    static Kind s_hats = null!, s_coats = null!;

    readonly Room _room;

    public WornThingsTests()
    {
        s_record = new();
        _room = new Room(prepare: () =>
        {
            // The lambda reads s_record when it is called, not now, so the same kind finds the new
            // hats after TakeUp assigns another record.
            s_hats = new Kind(() => s_record.Hats, MessageId.gear_weapon_enhanced, MessageId.gear_weapon_equipped);
            s_coats = new Kind(() => s_record.Coats, MessageId.gear_armor_enhanced, MessageId.gear_armor_equipped);
            CollectibleWiring.Enter(EffectSource.gear_items, (ResourceType.gear_weapon, () => s_hats), (ResourceType.gear_armor, () => s_coats));
            Templates.Add<HatList>(nameof(ModalType.modal_gear_weapon));
        });
    }

    public void Dispose() => _room.Dispose();

    sealed record Record
    {
        public Worn Hats { get; } = new();
        public Worn Coats { get; } = new();
    }

    sealed class Worn
    {
        public Dictionary<int, Piece> Owned { get; init; } = [];
        public int Id { get; set; } = CollectibleKind.None;
    }

    sealed class Piece : CollectibleItem
    {
        public override int Id { get; set; }
    }

    sealed class Kind : CollectibleKind<Piece>
    {
        /// <summary>
        /// Tells the compiler that this constructor fills the required members, so callers need no
        /// object initializer.
        /// </summary>
        [System.Diagnostics.CodeAnalysis.SetsRequiredMembers]
        public Kind(Func<Worn> worn, MessageId enhanced, MessageId equipped) : base(() => worn().Owned)
        {
            (Table, Save) = (Singleton.Of<LoadResourceService>().LoadCsv<SkillConfigData>(), () => { });
            (NewOwned, Enhanced, Fused) = (MessageId.gear_new_owned, enhanced, enhanced);
            (Mark, Detail, Preview) = (NotificationType.weapon, ModalType.modal_skill_detail, ModalType.modal_preview_skill);
            // With a single place, reading and writing ignore the place's number and go straight
            // to the one worn Id. The equipped message is both announced and listed among the
            // changes, so whoever follows Changes hears of wearing as well.
            Places = new Places(1)
            {
                Read = _ => worn().Id, Write = (_, id) => worn().Id = id, Announce = (_, id, _) => this.Pub(equipped, id), Changes = [equipped],
            };
        }

        /// <summary>The worn one doubles the hero's attack.</summary>
        public override IEnumerable<EffectData> Effects => OwnedEffects.Concat(Places.Held.Values.Where(IsOwned).Select(_ =>
            new EffectData(EffectType.stat_change, 1, CalculationType.multiply_add, EffectTarget.hero, effectTargetId: (int)StatType.attack)));
    }

    sealed class Cell() : CollectibleCell(s_hats, new(172, 208));

    sealed class Peg() : PlaceUI(s_hats, 1, new BaseButtonUI("ui/cell-empty"), "ui/cell-empty")
    {
        /// <summary>
        /// HatList is registered under this type's name, which is how a tap on the peg leads to it.
        /// </summary>
        protected override ModalType? Opens => ModalType.modal_gear_weapon;
        protected override void Show(int id, bool isCalling) { }
    }

    sealed class HatList : ModalFrame
    {
        public CollectiblePage Page { get; }

        public HatList() => Page = Body.Add(new CollectiblePage(s_hats, () => new Cell(), new(17, 16), 5, Width).Sized(Width, 600));

        public override Task Initialize(object?[] args)
        {
            Page.Open();
            return Task.CompletedTask;
        }
    }

    static double Attack => PlayerService.PlayerStatsService.GetPlayerStat(StatType.attack).GetValueInDouble();

    static void Give(ResourceType type, int id) => ResourceService.Add(new ResourceItem(type, id, 1), EarnSource.mail, null, ResourceFromType.normal);

    /// <summary>
    /// The assignment is handed over as a callback together with both kinds, so one swap serves
    /// them both.
    /// </summary>
    static void TakeUp(Record record) => CollectibleKind.TakeUp(() => s_record = record, s_hats, s_coats);

    [Fact]
    public void What_is_owned_and_worn_makes_the_hero_stronger_at_once()
    {
        var bare = Attack;
        Give(ResourceType.gear_weapon, 101);
        Assert.Equal(bare * 1.03, Attack, 3);
        s_hats.Places.Equip(101, 1);
        // The shares add up and do not compound: 1 + 0.03 for owning + 1 for wearing gives 2.03,
        // where doubling 1.03 would give 2.06. The coat, owned but not worn, then adds only its
        // own 0.03.
        Assert.Equal(bare * 2.03, Attack, 3);
        Give(ResourceType.gear_armor, 101);
        Assert.Equal(bare * 2.06, Attack, 3);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void Nobody_hears_of_a_new_record_while_half_of_the_old_one_is_left()
    {
        foreach (var type in new[] { ResourceType.gear_weapon, ResourceType.gear_armor }) Give(type, 101);
        s_hats.Places.Equip(101, 1);
        s_coats.Places.Equip(101, 1);
        // Reads the effects of the old record once, so that anything remembered from it would show
        // up below as a count other than 0.
        _ = (s_hats.Effects.Count(), s_coats.Effects.Count());

        var heard = new List<string>();
        // Distinct keeps a message that both kinds list from being subscribed to twice, which
        // would upset the count of 4.
        foreach (var message in s_hats.Changes.Concat(s_coats.Changes).Distinct())
            this.Sub(message, () => heard.Add($"{s_hats.Effects.Count()} {s_coats.Effects.Count()}"), MessagePriority.HIGHEST);
        TakeUp(new Record());
        // A listener called halfway through the swap would see a zero beside a count from the old
        // record.
        Assert.Equal(["0 0"], heard.Distinct());
        Assert.Equal(4, heard.Count);
    }

    [Fact]
    public void An_empty_place_leads_to_the_list_which_opens_at_what_is_worn_and_marks_what_had_better_be()
    {
        var peg = Boot.Application.Canvas.Add(new Peg().Anchored(0.5f, 0.5f, 184, 184));
        _room.Tap(peg);
        Room.Run(0.5);
        // Nothing is owned yet, so no cell is marked, and 116 lies outside the visible part of the
        // list.
        Assert.Equal(("", false), (Marked(), IsInSight(116)));
        Room.Modals.PopAsync(playAnimation: false).Forget();

        foreach (var id in new[] { 102, 116, 119 }) Give(ResourceType.gear_weapon, id);
        s_hats.Places.Equip(116, 1);
        _room.Tap(peg);
        Room.Run(0.5);
        // 116 is worn, so the list opens there, while the mark is on 119, the better one that is
        // owned but not worn.
        Assert.Equal(("skill_119", true), (Marked(), IsInSight(116)));

        List.Page.ShowTutorialHand().Forget();
        Room.Run(0.2);
        var hand = Scene.Find<TutorialHand>()!.CanvasRect;
        Assert.True(hand.Intersect(CellOf(119).CanvasRect).Width > 0 && IsInSight(119));

        _room.Tap(Room.Named(List, "auto_equip"));
        // Once 119 is worn nothing better is left, so the mark is gone.
        Assert.Equal(("", 119), (Marked(), s_hats.Places[1]));
        Assert.Empty(_room.Errors);
    }

    static HatList List => (HatList)Room.Modals.Current!;

    static Widget CellOf(int id) => Room.Named(List, $"skill_{id}");

    /// <summary>
    /// Only active badges count, so a cell whose badge is merely hidden is not reported.
    /// </summary>
    static string Marked() => string.Join(' ', List.Object.GetAllInChildren<Cell>()
        .Where(cell => cell.Object.GetAllInChildren<Badge>(alsoInactive: false).Count > 0).Select(cell => cell.Object.Name));

    /// <summary>
    /// Compares upper and lower edges only, with y growing upwards; a cell that is cut off at
    /// either edge counts as out of sight.
    /// </summary>
    static bool IsInSight(int id)
    {
        var (list, cell) = (List.Object.GetAllInChildren<ScrollView>()[0].CanvasRect, CellOf(id).CanvasRect);
        return cell.Bottom >= list.Bottom && cell.Top <= list.Top;
    }
}
