namespace UI;

/// <summary>Texts and numbers for <see cref="ModalSweepConfirm"/>.</summary>
/// <param name="resourceItem">The item that pays for a sweep, with the player's amount.</param>
/// <param name="sweepAdQuantity">Number of further sweeps that advertisements can pay.</param>
/// <param name="onSweep">Called with the number of sweeps if the player confirms at least one.</param>
public readonly record struct SweepConfirmData(string title, string description, string sweepButtonName, ResourceItem resourceItem,
    int sweepAdQuantity, Action<int> onSweep);
