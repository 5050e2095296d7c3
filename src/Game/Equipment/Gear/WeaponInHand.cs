namespace Gear;

/// <summary>Shows the worn weapon in the hero's hand during a fight.</summary>
public sealed class WeaponInHand : SceneComponent
{
    protected override void OnCreated() => this.Sub(MessageId.gear_weapon_equipped, Show);

    protected override void OnEnabled() => Show();

    void Show() => Get<FighterLook>()!.Held = PlayerService.GearService.Weapons.WornPicture;
}
