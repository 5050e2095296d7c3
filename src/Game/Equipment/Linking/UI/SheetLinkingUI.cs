/*
 * Lists the links of one kind as rows that are built once and refilled by Reload. Entering the
 * page, a linking_enhance message and the kind's own change messages lead to Reload, which seats
 * the equipped pet on the first row that can rise.
 */
using Collectibles;

namespace ItemLinking;

/// <summary>All links of one kind, scrolled to the first that can rise.</summary>
public sealed class SheetLinkingUI : Sheet
{
    const float Gap = 16, Scrolling = 0.4f;

    readonly LinkingKind _kind;
    readonly ScrollView _scrollRect;
    readonly List<LinkingRowItemViewUI> _rows;

    public SheetLinkingUI(LinkingKind kind)
    {
        _kind = kind;
        var table = Singleton.Of<LoadResourceService>().LoadCsv<ItemLinkingConfigData>();
        _rows = [.. table.Of(kind).Select(link => new LinkingRowItemViewUI(link))];
        _scrollRect = Add(new ScrollView().Fill());
        _scrollRect.SetContent(new Stack { Gap = Gap }).AddAll([.. _rows]);
    }

    protected override void OnCreated()
    {
        this.Sub(MessageId.linking_enhance, () =>
        {
            // A disabled page skips the message, since WillEnter reloads it anyway.
            if (!IsEnabled) return;
            Reload();
            // A tween of no length serves as a delayed call, so the list moves on after the
            // celebration.
            Tween.Run(this, "next", 0, _ => ScrollToItemCanEnhance(Scrolling), realTime: true, delay: LinkingRowItemViewUI.Celebrating);
        });
        // Items can be raised in their details while this page stays open.
        foreach (var change in _kind.Things.Changes)
            this.Sub(change, () =>
            {
                if (IsEnabled) Reload();
            });
    }

    public override Task WillEnter(object?[] args)
    {
        Reload();
        _scrollRect.LayoutNow();
        ScrollToItemCanEnhance(0);
        return Task.CompletedTask;
    }

    void Reload()
    {
        // Null if no link can rise; then no row gets the pet.
        var first = _rows.Find(row => row.CanEnhance);
        int pet = PlayerService.PetService.GetPetEquipped().FirstOrDefault(CollectibleKind.None);
        foreach (var row in _rows) row.ShowData(row == first ? pet : CollectibleKind.None);
    }

    /// <summary>
    /// For the third row the offset is 2 * (350 + 16) = 732. Without a match FindIndex gives -1,
    /// which Math.Max turns into the top of the list.
    /// </summary>
    void ScrollToItemCanEnhance(float seconds) =>
        _scrollRect.ScrollTo(Math.Max(0, _rows.FindIndex(row => row.CanEnhance)) * (LinkingRowItemViewUI.Height + Gap), seconds);
}
