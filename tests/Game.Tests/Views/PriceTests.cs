namespace Views;

[Collection("Game")]
public sealed class PriceTests : IDisposable
{
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    static MoneyService Wallet => PlayerService.MoneyService;

    [Fact]
    public void A_price_is_paid_whole_or_not_at_all_and_its_button_knows_it()
    {
        var price = new Price(MoneyType.gem, 500);
        Wallet.SetMoney(MoneyType.gem, BigNumber.Normal(5));
        var button = Boot.Application.Canvas.Add(new CostButton(ButtonLook.Primary, "Tea").Show(price, besideOwned: true));
        var refused = price.Pay(SpendSource.rename, null);
        Assert.Equal((LogicCode.NOT_ENOUGH_RESOURCES, MoneyType.gem), (refused.LogicCode, refused.Missing));
        Assert.Equal(("5 / 500", false), Seen());

        Wallet.AddMoney(MoneyType.gem, 1000);
        Assert.Equal(("1005 / 500", true), Seen());
        Assert.True(price.Pay(SpendSource.rename, null).IsSuccess);
        Assert.Equal(("505 / 500", true), Seen());

        (string, bool) Seen()
        {
            var text = button.Object.GetAllInChildren<Label>()[^1];
            return (text.Text, text.Color != Palette.TooDear);
        }
    }

    [Theory]
    [InlineData(MoneyType.exp_shard, typeof(ModalNotEnough))]
    [InlineData(MoneyType.gem, null)]
    public void Whoever_lacks_a_money_is_shown_where_there_is_more(MoneyType money, Type? window)
    {
        Wallet.SetMoney(money, BigNumber.Zero);
        Assert.False(UIService.Refuses(new Price(money, 0).Check()));
        Assert.True(UIService.Refuses(new Price(money, 1).Check()));
        Room.Run(1);
        Assert.Equal(window, Room.Modals.Current?.GetType());
        Assert.Equal(window == null, Scene.Find<ActivityToastNotification>()?.Object.GetAllInChildren<Label>(alsoInactive: false)
            .Exists(label => label.Text == GetLocalizedString($"logic_code_{LogicCode.NOT_ENOUGH_RESOURCES}")) == true);
        Assert.Empty(_room.Errors);
    }
}
