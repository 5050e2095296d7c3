/*
 * Builds the whole cabinet in its constructor. It walks the trades of the artifact table and gives
 * each the next cell of a three-column grid, then adds the sum line and the gallery button.
 */
using Treasures;

namespace Artifacts;

/// <summary>The cabinet of the artifacts, with a place for each trade.</summary>
public sealed class ModalArtifactMain : ModalFrame
{
    const int Columns = 3;
    const float Height = 1064, PitchX = 303, PitchY = 264, BoardTop = 194, BoardHeight = 70;

    readonly List<ArtifactEquippedUI> _places = [];

    public ModalArtifactMain() : base(GetLocalizedString("artifact"))
    {
        var kind = PlayerService.ArtifactService.Artifacts;
        var cabinet = Body.Add(new PictureWindow("wagon-wall", zoom: 0.92f).Sized(Width, Height)).Inside;
        foreach (int type in kind.Table.Types)
        {
            // The count of places so far is the new one's index, so each pass must add to the
            // list. The fifth trade finds 4, which gives row 1, column 1, x = 6 + 303 = 309 and y
            // = 264.
            var (row, column) = Math.DivRem(_places.Count, Columns);
            var (x, y) = (6 + column * PitchX, row * PitchY);
            // One board spans the row, so only the first column adds it.
            if (column == 0) cabinet.Add(new Image("relics/board").Across(y + BoardTop, BoardHeight));
            // Centres the place in its column: (303 - 230) / 2 = 36.5 on either side.
            float margin = (PitchX - ArtifactEquippedUI.Width) / 2;
            cabinet.Add(new Image("fx/shadow").At(x + margin + 35, y + BoardTop - 8, 160, 30));
            _places.Add(cabinet.Add(new ArtifactEquippedUI(kind, type).At(x + margin, y, ArtifactEquippedUI.Width, BoardTop)));
            cabinet.Add(TreasurePlaceUI.Caption(kind, type).At(x, y + BoardTop + 20, PitchX, 44));
        }
        Body.Add(new TreasureSumUI(kind).Sized(Width, 74));
        AddButtons((new TreasureGalleryButton(kind), 1));
    }
}
