namespace BattlePass;

/// <summary>A page of the Road Book: a piece of the road with a lamp, and a reward on each side.</summary>
public sealed class BattlePassRewardElement : Widget
{
    public const float Gap = 16;
    /// <summary>Width of the road, and its distance from the rewards on each side.</summary>
    const float Road = 160, Beside = 8;
    /// <summary>Length of a page's piece of the road. Pieces overlap, so that no seam is seen.</summary>
    const float Length = BattlePassReward.Height + Gap + 2;

    static readonly Sprite s_on = Art.Sprite("ui/wave-on"), s_now = Art.Sprite("ui/wave-now"), s_off = Art.Sprite("ui/wave-off");

    readonly BattlePassReward _normalReward, _premiumReward;
    readonly Widget _lineActive;
    readonly Image _lamp;
    readonly Label _levelTxt;
    readonly BaseButtonUI _swapBtn;
    int _level;

    public BattlePassRewardElement(Action<int, BattlePassReward> claim, Action<int, BattlePassReward> claimPremium, Action swap)
    {
        var road = Add(new Widget().At(BattlePassReward.Width + Beside, -Gap / 2 - 1, Road, Length));
        road.Add(new Image("pass/road-dark").Fill());
        _lineActive = road.Add(new Widget().Fill());
        _lineActive.Add(new Image("pass/road").Across(0, Length));
        _lamp = road.Add(new Image { KeepShape = true }.At(42, 16, 76, 96));
        road.Add(Pieces.Tag(out _levelTxt).At(45, 116, 70, 44));
        _normalReward = Add(new BattlePassReward(isPremium: false, claim).At(0, 0, BattlePassReward.Width, BattlePassReward.Height));
        float right = BattlePassReward.Width + Road + 2 * Beside;
        _premiumReward = Add(new BattlePassReward(isPremium: true, claimPremium).At(right, 0, BattlePassReward.Width, BattlePassReward.Height));
        _swapBtn = _premiumReward.Add(SwapButton(swap).Anchored(1, 0.5f, 76, 76, -54));
    }

    /// <summary>Creates the button that lets the player choose another hero.</summary>
    public static BaseButtonUI SwapButton(Action swap)
    {
        var button = new BaseButtonUI("ui/feature").Sized(76, 76).Named("swap");
        button.Add(Pieces.Inside(new Image("icons/cycle") { KeepShape = true }, 0.7f));
        button.OnClick += swap;
        return button;
    }

    /// <param name="lit">Level up to which the road is lit. A fraction lights part of a piece.</param>
    public void Show(int level, float lit)
    {
        _level = level;
        _levelTxt.Text = $"{level}";
        _normalReward.Show(level);
        _premiumReward.Show(level);
        var pass = PlayerService.BattlePassService;
        _swapBtn.Visible = pass.GetReward(level, isPremium: true)!.ResourceType == ResourceType.hero && pass.CanShowSwapHero();
        Light(lit);
    }

    /// <summary>Lights the road from the top down, and then the lamp.</summary>
    public void Light(float lit)
    {
        float share = Math.Clamp(lit - _level + 1, 0, 1);
        _lineActive.AnchorMin = _lineActive.AnchorMin with { Y = 1 - share };
        _lineActive.Visible = share > 0;
        // If a fully lit piece were clipped, it would end at a whole pixel and show a line of the dark road.
        _lineActive.Clips = share < 1;
        _lamp.Sprite = share >= 1 ? s_on : lit >= _level - 1 ? s_now : s_off;
    }
}
