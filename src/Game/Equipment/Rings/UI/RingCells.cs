/*
 * Draws a ring into an item cell; null empties the cell and sets its stars to 0.
 */
namespace Ring;

public static class RingCells
{
    public static void Show(this ItemCell cell, PlayerRing? ring)
    {
        if (ring == null) cell.Show(null);
        else cell.Show(LoadSpriteService.LoadRingIcon(ring.RingSkillId), ring.Rarity, GetLocalizedString("lv_x", ring.Level));
        cell.Stars = ring?.Star ?? 0;
    }
}
