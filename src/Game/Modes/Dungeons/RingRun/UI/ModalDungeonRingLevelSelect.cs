namespace Dungeons;

/// <summary>Lets the player choose the level of the forge's foes and ring. The key is spent only after the heroes are chosen too.</summary>
public sealed class ModalDungeonRingLevelSelect : ModalDungeonLevelSelect
{
    readonly Label _ringLevel = new(Styles.Heading) { Align = Align.Right, Pivot = new(1, 0.5f) };

    protected override Widget MakePrize() => _ringLevel.Sized(560, 100);

    protected override void ShowPrize() =>
        _ringLevel.Text = GetLocalizedString("ring_of_level_x", PlayerService.DungeonService.GetRingLevel());

    protected override void Battle() => ChooseCompany(isSweep: false);

    protected override void AskHowOften() => ChooseCompany(isSweep: true);

    static void ChooseCompany(bool isSweep) => UIService.OpenModalAsync(ModalType.modal_dungeon_ring_select_hero, args: isSweep).Forget();
}
