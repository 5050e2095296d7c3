namespace UI;

/// <summary>What the sweep modal asks.</summary>
/// <param name="resourceItem">What one sweep costs, with the amount that the player has.</param>
/// <param name="sweepAdQuantity">Further sweeps that advertisements can pay.</param>
/// <param name="onSweep">Gets the number of sweeps that the player chose.</param>
public readonly record struct SweepConfirmData(string title, string description, string sweepButtonName, ResourceItem resourceItem,
    int sweepAdQuantity, Action<int> onSweep);
