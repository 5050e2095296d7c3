/*
 * Shows the name, description and price of a product with a button for yes and one for no. The
 * constructor lays out empty labels, and Initialize fills them from the Product that Ask passes
 * on. The answer goes through SayYes and Leave of the base class.
 */
using Outside;

namespace IAP;

/// <summary>Asks the player to confirm a purchase, and says that nobody is charged.</summary>
public sealed class ActivityPurchase : OutsideQuestion
{
    public const string Key = "activity_purchase";

    readonly Label _name, _line;
    readonly BaseButtonUI _buy = new BaseButtonUI(ButtonLook.Primary) { Stake = Stake.Much }.Named("yes");

    public ActivityPurchase() : base(GetLocalizedString("purchase"), 560)
    {
        _name = Frame.Add(Pieces.Text(Styles.Heading, "", Align.Center).At(36, 100, ModalFrame.Width, 60));
        _line = Frame.Add(Pieces.Text(Styles.Body with { Size = 32 }, "", Align.Center).At(36, 164, ModalFrame.Width, 48));
        Frame.Add(Pieces.Paragraph(Styles.Body with { Color = Palette.Quiet }, GetLocalizedString("purchase_line"), Align.Center)
            .At(76, 260, ModalFrame.Width - 80, 0));
        var no = new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("no")).Named("no");
        Frame.Add(no.At(54, 390, 400, 110)).OnClick += Leave;
        Frame.Add(_buy.At(546, 390, 400, 110)).OnClick += SayYes;
    }

    public static Task<bool> Ask(Product product) => Ask(Key, product);

    public override Task Initialize(object?[] args)
    {
        // The pattern needs a Product as the first argument and ignores further ones. Null or
        // empty arguments do not match, and the labels then stay empty.
        if (args is [Product product, ..])
        {
            _name.Text = product.Name;
            // The description is optional: without a text in the selected language the line stays
            // blank.
            if (LocalizeService.Has($"{product.Id}_des", GetSelectedLocale())) _line.Text = GetLocalizedString($"{product.Id}_des");
            _buy.SetButtonName(product.Price);
        }
        return Task.CompletedTask;
    }
}
