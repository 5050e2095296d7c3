/*
 * Dialogs for one artifact, for the collection and for the glossary. Only the detail dialog has
 * logic of its own: a click on its button runs Buy, which asks the artifact service and, unless
 * refused, reloads so that the price is read again.
 */
using Treasures;

namespace Artifacts;

public sealed class ModalArtifactDetail : ModalTreasureDetail
{
    readonly CostButton _buyBtn;

    public ModalArtifactDetail() : this(new CostButton(ButtonLook.Primary, GetLocalizedString("buy_artifact")).Named("buy")) { }

    /// <summary>
    /// Takes the button as a parameter because both the base constructor and the field need the
    /// same one.
    /// </summary>
    ModalArtifactDetail(CostButton buy) : base(PlayerService.ArtifactService.Artifacts,
        new Image("relics/board").At(-4, 350, 412, 90), new Rect(77, 118, 250, 250), buy)
    {
        _buyBtn = buy;
        buy.OnClick += Buy;
    }

    protected override void Reload()
    {
        base.Reload();
        _buyBtn.Show(PlayerService.ArtifactService.GetBuyPrice(Id), besideOwned: true);
    }

    void Buy()
    {
        // A refused purchase ends here, without the sound or a reload.
        if (UIService.Refuses(PlayerService.ArtifactService.OnBuyArtifact(Id))) return;
        AudioUtil.PlaySfx(AudioClipName.congratulation);
        Reload();
    }
}

public sealed class ModalArtifactCollectionUI() : ModalTreasureGallery(PlayerService.ArtifactService.Artifacts, GetLocalizedString("artifact"));

public sealed class ModalArtifactDescriptionDetail : ModalTreasureGlossary;
