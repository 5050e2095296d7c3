namespace Dungeons;

/// <summary>
/// Lets the player choose a level at the forge, which sets the strength of the foes and the first level of the ring. Next, the player chooses heroes
/// to improve the ring, and only then is the key spent.
/// </summary>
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
