namespace MiniGame;

/// <summary>Torches grow back by themselves as long as there is room for more, also while the game is closed.</summary>
public sealed class TorchGrowth(MiniGameConfigData table, Func<PlayerMiniGameCollection> record, Action save) : IUpdateRealTime
{
    const MoneyType Torch = MoneyType.mini_game_torch;

    /// <summary>There is room for more that grow by themselves.</summary>
    public bool IsRegenKey() => !PlayerService.MoneyService.IsHaveEnoughMoney(Torch, GetMaxKey());

    public int GetMaxKey() => (int)With(EffectType.mini_game_key_limit, table.maxKey);

    public TimeSpan GetKeyRegenTime() => TimeSpan.FromSeconds(With(EffectType.mini_game_key_replenish, table.keyRegenTime));

    public TimeSpan GetRemainTimeToRegenKey() => GetKeyRegenTime() - (TimeService.CurrentTime - record().LastTimeRegenKey);

    public TimeSpan GetTimeUntilFull() => GetRemainTimeToRegenKey()
        + GetKeyRegenTime() * (GetMaxKey() - PlayerService.MoneyService.GetMoney(Torch).GetValueInInteger() - 1);

    /// <summary>What a new player has. Who has found more on the road keeps them.</summary>
    public void Fill()
    {
        if (IsRegenKey()) PlayerService.MoneyService.SetMoney(Torch, BigNumber.Normal(GetMaxKey()));
    }

    /// <summary>Gives the torches that have grown since the last time. What has grown of the next one is lost.</summary>
    public void CheckRegenKey()
    {
        if (!IsRegenKey()) return;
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
