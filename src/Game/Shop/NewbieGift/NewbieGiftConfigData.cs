using IAP;

namespace NewbieGift;

/// <summary>A gift: several parcels that are bought together and unwrapped one a day.</summary>
/// <param name="productId">Id of the product in the store, and the key of its name.</param>
/// <param name="dayRewards">Rewards in each day's parcel.</param>
public sealed record NewbieGiftCsv(string productId, double price, List<ResourceItem>[] dayRewards)
{
    public int MaxDay => dayRewards.Length;
}

public sealed class NewbieGiftConfigData : ICheckedTable
{
    internal sealed record Row(double Price, List<ResourceItem>[] Days);

    /// <summary>All gifts, in the order of their tabs.</summary>
    public NewbieGiftCsv[] newbieGifts { get; private init; } = [];

    public IEnumerable<IAPProductCsv> Products =>
        newbieGifts.Select(gift => new IAPProductCsv(gift.productId, gift.price, IAPProductType.newbie_gift));

    internal static NewbieGiftConfigData Compute(Row[] rows) =>
        new() { newbieGifts = [.. rows.Select((row, i) => new NewbieGiftCsv($"lw_newbie_{i + 1}", row.Price, row.Days))] };

    public void Check(TableCheck check)
    {
        check.Require(newbieGifts.Length == ModalNewbieGift.Givers.Length, "newbieGift", $"there must be {ModalNewbieGift.Givers.Length} gifts, one for each giver");
        for (int i = 0; i < newbieGifts.Length; i++)
        {
            string place = $"newbieGift[{i}].days";
            check.Require(newbieGifts[i].MaxDay == ModalNewbieGift.Places, place, $"there must be {ModalNewbieGift.Places} days");
            check.Require(newbieGifts[i].dayRewards.All(day => day.Count == 1), place, "each day must have one reward, since the shelf shows only one");
        }
    }
}
