/*
 * Opens the reward modal with a given pool, taps its cells and checks which choice reaches the
 * callback. Offer records each callback in _chosen as key and count, and Tap looks for a name in
 * the modal that is in front. A test must therefore call Offer before Tap, and an empty _chosen
 * means that nothing was confirmed.
 */
namespace Views;

/// <summary>The modal in which the player chooses a reward.</summary>
[Collection("Game")]
public sealed class ChoiceTests : IDisposable
{
    readonly Room _room = new();
    readonly List<string> _chosen = [];

    public void Dispose() => _room.Dispose();

    void Tap(string name)
    {
        _room.Tap(Room.Named(Room.Modals.Current!, name));
        Room.Run(0.1);
    }

    void Offer(params List<ResourceItem> pool)
    {
        Loop.AttachThread();
        UIService.OpenModalAsync(ModalType.modal_select_customize_reward,
            args: new SelectRewardData(pool, item => _chosen.Add($"{item.GetKeyCheckSame()} x{item.Count}"))).Forget();
        Room.Run(1);
    }

    [Fact]
    public void The_reward_that_was_tapped_last_is_chosen_once()
    {
        Offer([.. ResourceService.GetCustomizeRewards(3)]);
        Tap("confirm");
        // Confirming without a selection must neither call back nor close the modal, since the
        // next taps still need it.
        Assert.Empty(_chosen);
        Tap("pet_115");
        Tap("skill_115");
        Tap("confirm");
        // Comes 0.1 seconds after the first confirmation, while the modal is still there, and must
        // not deliver a second time.
        Tap("confirm");
        Assert.Equal(["skill_115 x3"], _chosen);
        Room.Run(1);
        Assert.Null(Room.Modals.Current);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void Many_rewards_are_grouped_by_kind()
    {
        Offer([new(ResourceType.money, 1, 100), new(ResourceType.pet, 104, 3), new(ResourceType.money, 2, 200),
            .. Enumerable.Range(104, 7).Select(id => new ResourceItem(ResourceType.skill, id, 1))]);
        var cells = Room.Modals.Current!.Object.GetAllInChildren<ModuleUiItemReward>();
        // Money was offered before and after the pet, yet both money cells must stand together.
        Assert.Equal(["money_1", "money_2", "pet_104"], cells.Take(3).Select(cell => cell.Object.Name));
        Assert.All(cells, cell => Assert.True(cell.CanvasRect.Bottom > 0));
        Tap("skill_110");
        // Closing the modal discards a selection that was not confirmed.
        UIService.CloseModal();
        Room.Run(1);
        Assert.Empty(_chosen);
        Assert.Empty(_room.Errors);
    }
}
