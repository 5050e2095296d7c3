/*
 * Plays the skill sheet as a player would, tapping widgets found by name, and checks the outcome
 * in the skill bar, the dialogs and the skill service. A test sets up skills with Own, publishes
 * the message that opens the sheet, taps, and lets game time pass with Room.Run before it looks.
 * Sheet and Modal are looked up afresh at each use, so Modal can mean another dialog after a tap.
 * Bar and Rewards turn what is on the screen into short texts that are easy to compare.
 */
using System.Diagnostics;
using Skills;
using Views;

namespace Heroes;

/// <summary>
/// xUnit runs the classes of one collection one after another. These tests need that, because they
/// work on a static scene and static services and would disturb each other in parallel.
/// </summary>
[Collection("Game")]
public sealed class SkillScreenTests : IDisposable
{
    readonly Room _room = new();

    public SkillScreenTests() => Gates.OpenAll();

    public void Dispose() => _room.Dispose();

    static SkillService Skills => PlayerService.SkillService;
    static SheetSkillUI Sheet => Scene.Find<SheetSkillUI>()!;
    static View Modal => Room.Modals.Current!;

    /// <summary>
    /// Earning zero copies makes the owned entry that the lookup below needs. Level and copies are
    /// then written straight into the snapshot, past the service, so an open sheet is not told of
    /// them. A second call for the same skill overwrites both values.
    /// </summary>
    static void Own(int skillId, int level, int copies)
    {
        Skills.OnEarnSkill(skillId, 0);
        var owned = Singleton.Of<PlayerSaveLoadService>().SkillCollection.GetSnapshot()!.SkillOwned[skillId];
        (owned.Level, owned.Number) = (level, copies);
    }

    void Open()
    {
        this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType.sheet_skill));
        Room.Run(0.5);
    }

    /// <param name="path">Names of widgets, each inside the one before: "skill_104/cell".</param>
    void Tap(View view, string path)
    {
        var part = (Widget)view;
        // Each name is searched inside the widget found before it, so "skill_104/cell" gives the
        // cell of that skill and not the first cell of the sheet. Inactive widgets are left out
        // and First throws if nothing matches, so a tap also proves that its target is active.
        foreach (string name in path.Split('/')) part = part.Object.GetAllInChildren<Widget>(alsoInactive: false).First(each => each.Object.Name == name);
        _room.Tap(part);
        Room.Run(0.7);
    }

    static bool IsShown(View view, string name) =>
        view.Object.GetAllInChildren<Widget>(alsoInactive: false).Exists(each => each.Object.Name == name);

    /// <summary>
    /// Slots count from 1 and an empty one reads as -1: with only 104 in the first slot, the text
    /// is "104 -1 -1 -1 -1 -1".
    /// </summary>
    static string Bar() => string.Join(' ', Enumerable.Range(1, 6).Select(slot => Scene.Root.GetInChildren<SkillManager>()!.GetElement(slot)!.SkillId));

    [Fact]
    public void The_plus_in_the_bar_opens_the_skills_and_equips_none()
    {
        Own(101, 1, 0);
        Room.Run(3);
        var inBar = Scene.Root.GetInChildren<SkillManager>()!.GetElement(1)!;
        var plus = inBar.Object.GetInChildren<Button>()!;
        _room.Tap(inBar);
        Room.Run(1);
        Assert.Equal((true, false), (Sheet.IsEnabled, plus.Interactable));
        var place = Sheet.Object.GetAllInChildren<Button>(alsoInactive: false).First(each => each.Object.Parent?.Name == "slot_1");
        Assert.False(place.Interactable);
        Assert.Equal("-1 -1 -1 -1 -1 -1", Bar());

        // A tap on the plus in the bar does not cancel the choice of a slot.
        Tap(Sheet, "skill_101/cell");
        // Equipping from the details starts the choice of a slot even though all six are free,
        // unlike quick_equip, which takes a free slot at once.
        Tap(Modal, "equip");
        _room.Tap(inBar);
        Room.Run(0.5);
        Assert.True(IsShown(Sheet, "cancel"));
        this.Pub(MessageId.close_all_main_menu_sheet);
        Room.Run(0.5);
        Assert.True(plus.Interactable);

        // In a dungeon, the plus can't open the skills.
        Loop.AttachThread();
        Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.gem_dungeon).Forget();
        Room.Run(2);
        Assert.False(plus.Interactable);
    }

    [Fact]
    public void Skills_are_equipped_and_unequipped_on_their_sheet()
    {
        // Seven skills for six slots: at equal levels, auto_equip takes the highest ids and leaves
        // 101 over, which the later steps need as the skill without a place.
        for (int id = 101; id <= 107; id++) Own(id, 1, 0);
        Open();
        Tap(Sheet, "skill_104/quick_equip");
        Assert.Equal("104 -1 -1 -1 -1 -1", Bar());
        Tap(Sheet, "auto_equip");
        Assert.Equal("107 106 105 104 103 102", Bar());

        // No slot is free, so the player has to choose one.
        Tap(Sheet, "skill_101/quick_equip");
        Assert.False(IsShown(Sheet, "auto_equip"));
        Tap(Sheet, "cancel");
        Assert.True(IsShown(Sheet, "auto_equip"));
        // The choice is begun again because going back has to end it just as the cancel button
        // does.
        Tap(Sheet, "skill_101/quick_equip");
        Touch.GoBack();
        Room.Run(0.5);
        Assert.True(IsShown(Sheet, "auto_equip"));
        Tap(Sheet, "skill_101/cell");
        Tap(Modal, "equip");
        // Slot 3 holds 105, which gives way to the chosen 101, while the other five slots keep
        // their skills.
        Tap(Sheet, "slot_3");
        Assert.Equal("107 106 101 104 103 102", Bar());

        Tap(Sheet, "slot_2/quick_unequip");
        // With no choice going on, a tap on a filled slot opens the details of its skill, here
        // 107.
        Tap(Sheet, "slot_1");
        Tap(Modal, "leave_here");
        Assert.Equal("-1 -1 101 104 103 102", Bar());
        Assert.Null(Room.Modals.Current);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void New_copies_can_be_spent_at_once_and_a_reward_does_not_end_the_choice_of_a_slot()
    {
        for (int id = 101; id <= 107; id++) Own(id, 1, 0);
        Open();
        Tap(Sheet, "auto_equip");
        Tap(Sheet, "skill_101/quick_equip");
        Assert.True(IsShown(Sheet, "cancel"));
        Skills.OnEarnSkill(101, 1);
        Assert.True(IsShown(Sheet, "cancel"));
        Tap(Sheet, "cancel");

        Skills.OnEarnSkill(101, 100);
        Tap(Sheet, "enhance_all");
        Assert.True(Skills.Skills.GetLevel(101) > 1);

        ViewOpener.Open($"{GameplayMode.gold_dungeon}").Forget();
        Room.Run(2);
        // These copies arrive while the dungeon is open. Back in the campaign, enhance_all has to
        // spend them although the test does not open the sheet again.
        Skills.OnEarnSkill(102, 100);
        Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.campaign).Forget();
        Room.Run(4);
        Tap(Sheet, "enhance_all");
        Assert.True(Skills.Skills.GetLevel(102) > 1);
    }

    [Fact]
    public void A_skill_is_enhanced_and_fused_in_its_details()
    {
        Own(103, 99, 0);
        // Level 99 is set first, as the copies needed depend on the level. Enhancing then uses up
        // all but 7 copies, and one fusion takes 5 of those, which leaves 2 and makes one copy of
        // 104.
        Skills.OnEarnSkill(103, Skills.Skills.GetCopiesNeeded(103) + 7);
        Open();
        Tap(Sheet, "skill_103/cell");
        Assert.False(IsShown(Modal, "fuse"));
        Tap(Modal, "enhance");
        Assert.Equal((100, 7), (Skills.GetSkillLevel(103), Skills.GetSkillFragmentOwned(103)));
        Assert.False(IsShown(Modal, "enhance"));

        Tap(Modal, "fuse");
        Assert.Equal((2, 1), (Skills.GetSkillFragmentOwned(103), Skills.GetSkillFragmentOwned(104)));
        Assert.Equal(["skill_103 MAX", "skill_104 "], Rewards());
        Tap(Modal, "ok");
        Assert.Null(Room.Modals.Current);

        // Skill 105 is not owned, so its details open but offer no action.
        Tap(Sheet, "skill_105/cell");
        Assert.DoesNotContain(new[] { "equip", "leave_here", "enhance", "fuse" }, name => IsShown(Modal, name));
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void Enhancing_all_shows_the_fused_skills_and_then_the_enhanced_ones()
    {
        // The ten copies of 101 fuse into two of 102, which were not owned before. Those two
        // copies are spent at once to raise 102, so it stands on both pages: as a fused skill and
        // as an enhanced one.
        Own(101, 100, 10);
        Own(104, 1, 1);
        Open();
        Tap(Sheet, "enhance_all");
        Assert.Equal(["skill_101 MAX", "skill_102 2"], Rewards());

        // Two quick taps turn the page once.
        var ok = Room.Named(Modal, "ok");
        _room.Tap(ok);
        Room.Run(0.1);
        _room.Tap(ok);
        Room.Run(1);
        Assert.Equal(["skill_102 ", "skill_104 "], Rewards());
        Tap(Modal, "ok");
        Assert.Null(Room.Modals.Current);
        Assert.False(((BaseButtonUI)Room.Named(Sheet, "enhance_all")).Interactable);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_thousand_copies_of_each_skill_are_spent_within_a_frame()
    {
        int[] all = Enumerable.Range(101, 21).ToArray();
        foreach (int id in all) Own(id, 60, 0);
        Open();
        var shortest = TimeSpan.MaxValue;
        // The fastest round counts, since compilation and other programs slow down some.
        for (int round = 0; round < 5; round++)
        {
            // The round before left the skills at the highest level, so they are set back. Own
            // writes past the service, hence the message that tells the sheet about the new copies
            // before the clock starts.
            foreach (int id in all) Own(id, 60, 1000);
            this.Pub(MessageId.skill_enhanced);
            var watch = Stopwatch.StartNew();
            _room.Tap(Room.Named(Sheet, "enhance_all"));
            Loop.Tick(1 / 60.0);
            // The time is read before the checks, so only the tap and a single tick count.
            if (watch.Elapsed < shortest) shortest = watch.Elapsed;
            Assert.All(all, id => Assert.True(Skills.Skills.IsMaxLevel(id) && !Skills.Skills.CanFuse(id)));
            Room.Run(0.5);
            // Of the 21 skills, 121 has no next one to fuse into. The other 20 show two cells
            // each, the spent skill and the made one. The first ok then turns to the enhanced
            // skills and the second closes the dialog for the next round.
            Assert.Equal(2 * 20, Rewards().Count());
            Tap(Modal, "ok");
            Tap(Modal, "ok");
        }
        Assert.InRange(shortest.TotalSeconds, 0, 1 / 60.0);
    }

    /// <summary>
    /// A cell with an empty count leaves the space at the end, as in "skill_104 ".
    /// </summary>
    static IEnumerable<string> Rewards() => Modal.Object.GetAllInChildren<ModuleUiItemReward>(alsoInactive: false)
        .Select(cell => $"{cell.ResourceItem.GetKeyCheckSame()} {cell.Count}");
}
