namespace MiniGame;

/// <summary>Lets torches grow back up to their limit, even while the game is closed.</summary>
public sealed class TorchGrowth(MiniGameConfigData table, Func<PlayerMiniGameCollection> record, Action save) : IUpdateRealTime
{
    const MoneyType Torch = MoneyType.mini_game_torch;

    /// <summary>Whether torches are growing back.</summary>
    public bool IsRegenKey() => !PlayerService.MoneyService.IsHaveEnoughMoney(Torch, GetMaxKey());

    public int GetMaxKey() => (int)With(EffectType.mini_game_key_limit, table.maxKey);

    public TimeSpan GetKeyRegenTime() => TimeSpan.FromSeconds(With(EffectType.mini_game_key_replenish, table.keyRegenTime));

    public TimeSpan GetRemainTimeToRegenKey() => GetKeyRegenTime() - (TimeService.CurrentTime - record().LastTimeRegenKey);

    public TimeSpan GetTimeUntilFull() => GetRemainTimeToRegenKey()
        + GetKeyRegenTime() * (GetMaxKey() - PlayerService.MoneyService.GetMoney(Torch).GetValueInInteger() - 1);

    /// <summary>Gives a new player torches up to the limit.</summary>
    public void Fill()
    {
        if (IsRegenKey()) PlayerService.MoneyService.SetMoney(Torch, BigNumber.Normal(GetMaxKey()));
    }

    /// <summary>Adds the torches that have grown since the last call that added any. Time at the limit counts too.</summary>
    public void CheckRegenKey()
    {
        // If the table could not be read, the torches grow later.
        if (!IsRegenKey() || GetKeyRegenTime() <= TimeSpan.Zero) return;
        double grown = Math.Floor((TimeService.CurrentTime - record().LastTimeRegenKey) / GetKeyRegenTime());
        if (!(grown > 0)) return;
        record().LastTimeRegenKey = TimeService.CurrentTime;
        save();
        int room = GetMaxKey() - PlayerService.MoneyService.GetMoney(Torch).GetValueInInteger();
        var torches = BigNumber.Normal((int)Math.Min(grown, room));
        ResourceService.AddMoney(Torch, torches, EarnSource.tower_regen, null, ResourceFromType.normal);
    }

    static float With(EffectType help, float value) =>
        EffectHelper.CalculateEffectValue(value, PlayerService.EffectService.GetEffectData(help));

    void IUpdateRealTime.UpdateRealTime(float deltaTime) => CheckRegenKey();
}
