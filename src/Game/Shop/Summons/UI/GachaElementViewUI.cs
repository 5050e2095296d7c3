/*
 * Shows one lantern at a time and starts its summons, for gems or for an advertisement. The
 * constructor builds the buttons once, and Show fills in what depends on the lantern. Each summon
 * goes through the summon service, and its items then reach the owner through the Summoned event.
 * Buying does not redraw the level here, so the panel needs another Show after a purchase.
 */
namespace Gacha;

/// <summary>Panel of the chosen summon lantern: its level, and the buttons that summon.</summary>
public sealed class GachaElementViewUI : Widget
{
    readonly ProcessLevelDetailUI _processUI;
    readonly Label _next, _adsLeft;
    readonly AdsButtonRemainUI _adsGachaBtn = new AdsButtonRemainUI().Named("ad");
    readonly CostButton _premiumBtn, _normalBtn;
    readonly EffectImage _growing;
    /// <summary>
    /// Null until the first Show. The handlers of the buttons rely on it, so Show has to run before
    /// the player can tap them.
    /// </summary>
    GachaKind? _kind;

    public GachaElementViewUI()
    {
        var config = Summons.GachaConfigData;
        this.Sized(1032, 420);
        _processUI = Add(new ProcessLevelDetailUI(isLarge: true).At(0, 10, 944, 46));
        _growing = Add(new EffectImage().At(56, 33, 0, 0));
        Add(Pieces.HelpButton(ShowRates).At(960, -2, 72, 72).Named("rates"));
        _next = Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }).At(4, 58, 1024, 44));

        // Prices are the same for each lantern and are set once here; the names mention the
        // lantern, so they stay empty until Show.
        _premiumBtn = Add(new CostButton(ButtonLook.Primary, "")
            .Show(config.Premium.Price).At(0, 132, 620, 148).Named("premium"));
        _premiumBtn.ExtraText = GetLocalizedString("summon_present", config.Present);
        _premiumBtn.OnClick += () => Buy(Summons.GachaPremium);
        _normalBtn = Add(new CostButton(ButtonLook.Secondary, "")
            .Show(config.Normal.Price).At(644, 132, 388, 148).Named("normal"));
        _normalBtn.OnClick += () => Buy(Summons.GachaNormal);
        Add(_adsGachaBtn.At(0, 306, 1032, 104)).OnClick += WatchAd;
        _adsLeft = _adsGachaBtn.Add(Pieces.Text(ButtonLook.Ad.Text, align: Align.Right).Fill(700, 0, 24, 9));
    }

    /// <summary>Button of the free summon, or else of the largest one that the player can pay for.</summary>
    public Widget? BestBtn => Array.Find<Widget>([_adsGachaBtn, _premiumBtn, _normalBtn], button => button is IPriced { IsPayable: true });

    static GachaService Summons => PlayerService.GachaService;

    /// <summary>
    /// Raised after the summon is complete: the player already owns the items and the progress is
    /// saved, so listeners must not grant them again.
    /// </summary>
    public event Action<List<GachaResourceData>>? Summoned;

    public void Show(GachaKind kind)
    {
        _kind = kind;
        this.Named($"summon_{kind.Type}");
        string what = GetLocalizedString($"{kind.Gate}");
        _premiumBtn.Name = GetLocalizedString("summon_at_once", what, Summons.GachaConfigData.Premium.Items);
        _normalBtn.Name = GetLocalizedString("summon_few", what, Summons.GachaConfigData.Normal.Items);
        // The level comes from the number of items given, not from the stored level. With steps of
        // 0, 10 and 20, a lantern that has given 15 items is at level 2, with 5 of 20 towards
        // level 3.
        int level = Summons.GetLevelGacha(Summons.GetNumberOfGacha(kind.Type), out int beyond);
        _processUI.SetData(level, beyond, Summons.GetGachaLevelUpRequire(level), Summons.IsMaxLevel(level));
        _next.Text = Summons.IsMaxLevel(level) ? GetLocalizedString("summon_best_level") : DescribeNext(level + 1);
        ShowAd(kind);
    }

    void ShowAd(GachaKind kind)
    {
        var films = Summons.FilmsOf(kind.Type);
        _adsLeft.Text = GetLocalizedString("summon_ads_left", films.Left, films.PerDay);
        films.ShowOn(_adsGachaBtn, GetLocalizedString("summon_for_free", Summons.GetNumberOfGachaAd(kind.Type)), () => Show(kind));
        // If there is no advertisement, a tap says why.
        _adsGachaBtn.Interactable = true;
        // Read after ShowOn has set up the button, so that the text matches its present state.
        _adsLeft.Style = (_adsGachaBtn.IsPayable ? ButtonLook.Ad : ButtonLook.Disabled).Text with { Size = 28 };
    }

    public void CelebrateLevel()
    {
        _processUI.Punch(0.06f);
        _growing.Effect.Start("enhance");
        AudioUtil.PlaySfx(ConstantAudio.SFX_UPGRADE);
    }

    /// <summary>Says how many times as often the next level brings its rarest items.</summary>
    static string DescribeNext(int level)
    {
        float[] now = Summons.GachaConfigData.GetRates(level - 1), then = Summons.GachaConfigData.GetRates(level);
        // Rates run from common to exotic, so the last one above zero belongs to the rarest item
        // that the next level can give. The table check demands a sum of 100, so there is one.
        int rarest = Array.FindLastIndex(then, rate => rate > 0);
        // A rarity that the current level cannot give yields 0, which avoids a division by zero
        // and selects the text for a first appearance. A rise from 0.5 to 1.2 is 2.4 times,
        // rounded to 2, and reads as twice.
        int times = now[rarest] > 0 ? (int)MathF.Round(then[rarest] / now[rarest]) : 0;
        return GetLocalizedString("summon_next_level", level, GetLocalizedString($"{(RarityEnum)rarest}"),
            times switch { 0 => GetLocalizedString("summon_first"), 2 => GetLocalizedString("summon_twice"), _ => GetLocalizedString("summon_x_times", times) });
    }

    void ShowRates() => UIService.OpenModalAsync(ModalType.modal_gacha_rate_info, args: Summons.GetLevelGacha(_kind!.Type)).Forget();

    void Buy(Func<GachaKind, GachaResultCode> buy)
    {
        if (Summons.IsShowReward) return;
        var summon = buy(_kind!);
        // A refused payment raises no event, as nothing was drawn.
        if (!UIService.Refuses(summon)) Summoned?.Invoke(summon.Drawn);
    }

    /// <summary>Starts the summon for an advertisement. If later ones bring more items, a window says so first.</summary>
    void WatchAd()
    {
        if (Summons.IsShowReward) return;
        // If the next advertisement brings 34 items, a later one can still bring more, so the
        // window opens; at 35 it is skipped. It is also skipped if the button is not payable,
        // which leaves the tap to Watch.
        if (_adsGachaBtn.IsPayable && Summons.GetNumberOfGachaAd(_kind!.Type) < GachaService.MAX_GACHA_AD_LEVEL)
            UIService.OpenModalAsync(ModalType.modal_gacha_ad_confirm, args: [_kind, (Action)WatchAdNow]).Forget();
        else WatchAdNow();
    }

    /// <summary>
    /// The lantern is passed along when the advertisement is requested, so showing another one
    /// meanwhile does not redirect the summon.
    /// </summary>
    void WatchAdNow() => Summons.WatchAd(_kind!, drawn => Summoned?.Invoke(drawn));
}
