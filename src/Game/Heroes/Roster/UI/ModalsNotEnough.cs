namespace Player;

/// <summary>There is no shard left to learn from.</summary>
public sealed class ModalNotEnoughExpShard : ModalNotEnough
{
    public ModalNotEnoughExpShard() : base(MoneyType.exp_shard, DirectionType.tower)
    {
        var heroes = PlayerService.HeroService;
        var watchAdBtn = Ways.Add(new AdsButtonUI().Named("film").Sized(Width, 110));
        watchAdBtn.SetData(GetLocalizedString("instruction_watch_ad_exp_shard", heroes.GetExpShardReward()),
            heroes.ShardFilms.CanWatch && !HeroService.EnhancePrice.CanPay);
        watchAdBtn.OnClick += () => heroes.HandleOnWatchAd(() =>
        {
            this.Pub(MessageId.on_reload_sheet_charater);
            Close();
        });
    }
}

/// <summary>There are too few stones for the way to the sky.</summary>
public sealed class ModalNotEnoughElderStone() : ModalNotEnough(MoneyType.elder_stone, DirectionType.mine);
