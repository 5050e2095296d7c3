/*
 * Shows each change in quantity as a short floating sign with an icon and a signed number.
 * OnGetObject picks the sprite and hands a MineItemGetUI its content; that one then rises, waits,
 * fades and hides itself, one step starting the next.
 */
namespace MineRun;

/// <summary>Lets what was gained or lost rise from its middle.</summary>
public sealed class PoolMineItemGetUI : Widget
{
    public void OnGetObject(in ObjectHookData data)
    {
        // A change of 0 is neither gain nor loss and gets no sign.
        if (data.quantity == 0) return;
        var sprite = data.isMoney ? LoadSpriteService.LoadMineIconMoney() : LoadSpriteService.LoadMinerIconItemConsumable((ItemConsumableType)data.id);
        this.Spare(() => new MineItemGetUI()).InitData(data.quantity, sprite);
    }
}

/// <summary>It rises, can be read for a moment, and fades.</summary>
public sealed class MineItemGetUI : Stack
{
    const float TimeFadeIn = 0.25f, TimeShow = 1, TimeFadeOut = 1, EndValueY = 300;

    readonly Image _icon = new Image { KeepShape = true }.Sized(84, 84);
    readonly Label _content = new Label(Styles.OnBattle with { Size = 56 }) { FitWidth = true }.Sized(0, 84);

    public MineItemGetUI()
    {
        (Horizontal, Gap, FitWidth, Pivot, TakesTouches) = (true, 8, true, new(0.5f), false);
        AddAll(_icon, _content);
    }

    public void InitData(int quantity, Sprite sprite)
    {
        (_content.Text, _content.Color, _icon.Sprite, Alpha) = (quantity > 0 ? $"+{quantity}" : $"{quantity}", quantity > 0 ? Palette.Gain : Palette.Loss, sprite, 1);
        this.Anchored(0.5f, 0.5f, 0, 84);
        // The height follows t: halfway through the rise it is 150 of 300. Rise, wait and fade
        // take 0.25, 1 and 1 seconds, 2.25 in all.
        Tween.Run(this, "rise", TimeFadeIn, t => AnchoredPosition = new Vector2(0, EndValueY * t)).Then(() => this.After("show", TimeShow, FadeOut, realTime: false));
    }

    void FadeOut() => Tween.Run(this, "fade", TimeFadeOut, t => Alpha = 1 - t).Then(() => Visible = false);
}
