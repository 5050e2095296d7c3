/*
 * Draws one parcel as a reward with a day tag and a bow on top. Show sets the resting state and
 * may be called repeatedly, while SlipOff plays the unwrapping once; both move the bow through
 * Slip.
 */
namespace NewbieGift;

/// <summary>A parcel on the shelf. Its bow comes off when the player unwraps it.</summary>
public sealed class NewbieGiftDayItem : Widget
{
    const float Slipping = 0.2f, TagWidth = 124, TagHeight = 44;

    readonly ModuleUiItemReward _reward;
    readonly Image _bow = new("parcels/bow");
    readonly float _bowTop;
    readonly Action _untie;

    public NewbieGiftDayItem(int day, float size, Action untie)
    {
        _untie = untie;
        _bowTop = size * 0.05f;
        this.Named($"day_{day}");
        _reward = Add(new ModuleUiItemReward().Fill());
        Add(Pieces.Tag(out _, GetLocalizedString("day_x", day)).Anchored(0.5f, 0, TagWidth, TagHeight, 0, -TagHeight / 2));
        Add(_bow.Anchored(0.5f, 1, size * 0.95f, size * 0.57f, 0, _bowTop));
    }

    public void Show(ResourceItem reward, bool isTaken, bool canClaim)
    {
        _reward.InitData(reward, isShowPreview: !canClaim);
        // A parcel that cannot be claimed gets an empty action, which replaces the one from an
        // earlier Show.
        _reward.SetOnClick(canClaim ? _untie : () => { });
        (_reward.IsTaken, _reward.IsSelected) = (isTaken, canClaim);
        // A running slide would go on moving the bow, so it is stopped before the bow is put back.
        Tween.Kill(_bow);
        Slip(0);
        _bow.Visible = !isTaken;
    }

    public void SlipOff()
    {
        _bow.Visible = true;
        Tween.Run(_bow, "slip", Slipping, Slip, realTime: true).Then(() => _bow.Visible = false);
    }

    /// <summary>
    /// At 0 the bow rests, at 1 it is 60 lower and transparent. With size 178 it rests at 8.9, and
    /// halfway it is at -21.1 with alpha 0.5.
    /// </summary>
    void Slip(float way)
    {
        _bow.AnchoredPosition = _bow.AnchoredPosition with { Y = _bowTop - 60 * way };
        _bow.Alpha = 1 - way;
    }
}
