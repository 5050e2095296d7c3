/*
 * Two small displays that read a number from a service and refresh it on messages. The tag
 * subscribes as soon as it is created and reads the total again each time. The pill in UI.Model
 * does nothing until its owner calls Initialize, then takes new values from the message itself.
 */
namespace UI
{
    /// <summary>A tag with the sum of all heroes' levels.</summary>
    public sealed class PowerUI : Widget
    {
        readonly Label _totalLevel;

        public PowerUI()
        {
            this.Sized(68, 40);
            Add(Pieces.Tag(out _totalLevel).Fill());
        }

        protected override void OnCreated()
        {
            this.Sub(MessageId.hero_enhance_level_success, SetData);
            this.Sub(MessageId.on_earn_hero, SetData);
            SetData();
        }

        public void SetData() => _totalLevel.Text = $"{PlayerService.HeroService.GetTotalHeroLevel()}";
    }
}

namespace UI.Model
{
    /// <summary>The hero's power. A tap explains it.</summary>
    public sealed class PowerUI : Button
    {
        readonly Pill _powerTxt = new(Art.Sprite("icons/lantern"));

        public PowerUI()
        {
            Add(_powerTxt.Fill());
            OnClick += () =>
            {
                BaseButtonUI.PlayClick();
                UIService.ShowToastNotification(GetLocalizedString("power_line"));
            };
        }

        /// <summary>
        /// Reads the power once, as the message comes only with later changes. The icon jumps for
        /// those changes, not for this first value.
        /// </summary>
        public void Initialize()
        {
            this.Sub<BigNumber>(MessageId.on_update_power, power =>
            {
                Show(power);
                _powerTxt.Icon.Punch();
            });
            Show(PlayerService.PlayerStatsService.GetPower());
        }

        void Show(BigNumber power) => _powerTxt.Text = power.GetValueTextInNormal(includeNormalType: false);
    }
}
