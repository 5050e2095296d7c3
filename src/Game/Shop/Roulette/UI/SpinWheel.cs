namespace Roulette;

/// <summary>The wheel of fortune: a lamp whose light moves from gift to gift, slower and slower, and stops at one.</summary>
public sealed class SpinWheel : Widget
{
    public const int SlotCount = 8;
    const float Diameter = 900, Ring = 322, Shortest = 3, Longest = 5, Hurried = 0.6f, Glowing = 0.5f;
    const int FewestRounds = 8, MostRounds = 9;
    /// <summary>Brightness of the slot in the light, and of the two before it.</summary>
    static readonly float[] s_glow = [1, 0.5f, 0.22f];

    static readonly Color s_light = Color.Parse("#FFE9C0");

    readonly ItemSpinWheel[] _itemSpins = new ItemSpinWheel[SlotCount];
    readonly Image _beam;
    Action? _onFinish;
    /// <summary>Number of slots that the light has passed. It stops after <see cref="_steps"/>.</summary>
    float _way;
    int _steps, _step;
    double _stopsAt;

    public SpinWheel()
    {
        this.Sized(Diameter, Diameter);
        Add(new Image("lands/wheel-table").Fill());
        Add(new Image("fx/glow") { Tint = s_light.Fade(0.8f) }.Anchored(0.5f, 0.5f, 560, 560));
        _beam = Add(new Image("wheel/beam") { Pivot = new Vector2(0, 0.5f) }.Anchored(0.5f, 0.5f, 430, 280));
        for (int slot = 0; slot < SlotCount; slot++)
        {
            var (sin, cos) = MathF.SinCos(slot * MathF.Tau / SlotCount);
            _itemSpins[slot] = Add(new ItemSpinWheel().Anchored(0.5f, 0.5f, ItemSpinWheel.Diameter, ItemSpinWheel.Diameter, Ring * sin, Ring * cos));
        }
        Add(new Image("wheel/lamp").Anchored(0.5f, 0.5f, 230, 260, 0, 12));
    }

    public void SetData(IReadOnlyList<ResourceItem> rewards)
    {
        foreach (var (item, reward) in _itemSpins.Zip(rewards)) item.SetData(reward);
    }

    /// <summary>Shows the light on a slot, without movement.</summary>
    public void Rest(int slot)
    {
        Point(slot);
        for (int i = 0; i < SlotCount; i++) _itemSpins[i].Glow = i == slot ? 1 : 0;
    }

    /// <summary>Lets the light make some rounds from the top, and stop at a slot.</summary>
    public void RotateIndex(int slot, Action onFinish)
    {
        // The light starts at the top, so the slot there is the last one of a round.
        _steps = (int)Chance.VisualRange(FewestRounds, MostRounds + 1) * SlotCount + (slot == 0 ? SlotCount : slot);
        (_way, _step, _onFinish) = (0, -1, onFinish);
        GoOn(Chance.VisualRange(Shortest, Longest));
    }

    /// <summary>Lets the light stop soon. Further taps do not delay it.</summary>
    public void Hurry()
    {
        if (Loop.RealTime + Hurried < _stopsAt) GoOn(Hurried);
    }

    void GoOn(float seconds)
    {
        _stopsAt = Loop.RealTime + seconds;
        float from = _way;
        Tween.Run(this, "spin", seconds, t => Walk(from + (_steps - from) * t), Ease.CubicOut, realTime: true).Then(() =>
        {
            int slot = _steps % SlotCount;
            _itemSpins[slot].Punch(0.15f, Glowing);
            Tween.Run(this, "spin", Glowing, t => Light(slot, 1 - t), realTime: true).Then(_onFinish!);
        });
    }

    void Walk(float way)
    {
        const float Leap = 0.4f;
        _way = way;
        int step = (int)way;
        // The beam waits on a gift and then leaps to the next.
        Point(step + Math.Max(0, (way - step - 1 + Leap) / Leap));
        if (step == _step) return;
        _step = step;
        Light(step, 1);
        AudioUtil.PlaySfx(AudioClipName.roulette);
    }

    void Point(float slot) => _beam.Object.Rotation = 90 - slot * 360 / SlotCount;

    /// <param name="trail">Factor for the glow of the slots that the light has just left.</param>
    void Light(int step, float trail)
    {
        for (int behind = 0; behind < SlotCount; behind++)
        {
            float glow = behind < s_glow.Length ? s_glow[behind] : 0;
            _itemSpins[(step - behind + SlotCount) % SlotCount].Glow = behind == 0 ? glow : glow * trail;
        }
    }
}

/// <summary>A slot of the wheel with its gift.</summary>
public sealed class ItemSpinWheel : Widget
{
    public const float Diameter = 190;

    readonly Image _halo, _effect, _icon;
    readonly Label _count;

    public ItemSpinWheel()
    {
        _halo = Add(new Image("fx/glow") { Tint = Palette.Accent }.Fill(-110, -110, -110, -110));
        Add(new Image("wheel/slot-off").Fill());
        _effect = Add(new Image("wheel/slot-on").Fill(-13, -13, -13, -13));
        _icon = Add(new Image { KeepShape = true }.Anchored(0.5f, 0.5f, 104, 104, 0, 12));
        _count = Add(Pieces.Text(Styles.OnBattle, align: Align.Center).Anchored(0.5f, 0, Diameter, 40, 0, 38));
    }

    /// <summary>Brightness, from 0 (dark) to 1 (in the light).</summary>
    public float Glow { set => _halo.Alpha = _effect.Alpha = value; }

    public void SetData(ResourceItem reward)
    {
        _icon.Sprite = LoadSpriteService.LoadIcon(reward.ResourceType, reward.ResourceId);
        _count.Text = reward.ResourceBigNumber.GetValueTextInNormal(includeNormalType: false);
    }
}
