/*
 * Ties the shared treasure dialogs for details, gallery and glossary to relics, with the frame
 * picture and texts that relics need.
 */
using Treasures;

namespace Relics;

public sealed class ModalRelicDetail() : ModalTreasureDetail(PlayerService.RelicService.Relics,
    new Image("relics/frame").At(46, 34, 312, 351), new Rect(102, 139, 202, 202),
    Pieces.Text(Styles.Name with { Color = Palette.Quiet }, GetLocalizedString("relic_not_found"), Align.Center));

public sealed class ModalRelicCollectionUI() : ModalTreasureGallery(PlayerService.RelicService.Relics, GetLocalizedString("relic"))
{
    /// <summary>
    /// IsCollapse returns true for an unfolded type, so it is passed on without negation; a type
    /// without a stored choice counts as open.
    /// </summary>
    protected override bool IsOpen(int type) => PlayerService.RelicService.IsCollapse((RelicType)type);
    protected override void Keep(int type, bool isOpen) => PlayerService.RelicService.SetCollapse((RelicType)type, isOpen);
}

public sealed class ModalRelicDescriptionDetail : ModalTreasureGlossary;
