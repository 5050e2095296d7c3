namespace EventLetter;

/// <summary>A swinging letter of the word, lit if the player has it.</summary>
public sealed class LetterUI : Widget
{
    const float Flare = 0.25f, Drop = 0.35f, Height = 90;

    readonly LetterFeast _feast;
    readonly Image _letter, _tag, _glow;
    readonly Label _quantity;

    /// <param name="glow">The letter's glow, which is drawn behind all letters.</param>
    public LetterUI(LetterFeast feast, int id, Image glow)
    {
        (_feast, Id, _glow, Pivot) = (feast, id, glow, new Vector2(0.5f, 1));
        _letter = Add(new Image().Fill());
        _tag = Add(Pieces.Tag(out _quantity).Anchored(1, 0, 44, 36, -12, 12));
        Object.Add(new Swing());
    }

    public int Id { get; }

    /// <summary>Whether a tag shows the number of copies, if there is more than one.</summary>
    public bool IsCounted { get; init; } = true;

    public void SetQuantity(int quantity)
    {
        bool isLit = _glow.Visible = quantity > 0;
        _letter.Sprite = _feast.GetLetter(Id, isLit);
        (_tag.Visible, _quantity.Text) = (IsCounted && quantity > 1, $"{quantity}");
    }

    /// <summary>Lets a newly found letter fall into its dark place.</summary>
    public void FallIn(float delay, int quantity)
    {
        SetQuantity(0);
        this.After("change", delay, () =>
        {
            SetQuantity(quantity);
            AudioUtil.PlaySfx("lamp_lit");
            _letter.DropIn(Height, Drop);
        });
    }

    /// <summary>Lets the letter flare up, and then shows the number of copies left.</summary>
    public void FlareUp(float delay, int quantity) => this.After("change", delay, () =>
    {
        var light = Add(new Image("fx/glow") { Tint = Palette.Accent }.Fill(-80, -80, -80, -80));
        _letter.Punch(0.25f, Flare);
        AudioUtil.PlaySfx("lamp_lit");
        Tween.Run(light, "fade", Flare, t => light.Alpha = 1 - t, realTime: true).Then(() =>
        {
            light.Object.Destroy();
            SetQuantity(quantity);
        });
    });
}

/// <summary>The word of a letter event, hung up in two rows.</summary>
public sealed class LetterSign : Widget
{
    /// <param name="size">Size of a letter.</param>
    /// <param name="pitch">Distance between letters in the upper row. Those below are a little farther apart.</param>
    /// <param name="drop">Distance from row to row.</param>
    public LetterSign(ILetterService service, Vector2 size, float pitch, float drop, bool isCounted = true)
    {
        const float WiderBelow = 1.14f, Light = 2.6f;
        var feast = service.Feast;
        Letters = new LetterUI[service.Word.Length];
        var lights = Add(new Widget().Fill());
        for (int i = 0; i < Letters.Length; i++)
        {
            bool isBelow = i >= feast.FirstRow;
            float right = isBelow ? (i - (feast.FirstRow + Letters.Length - 1) / 2f) * pitch * WiderBelow : (i - (feast.FirstRow - 1) / 2f) * pitch;
            float up = isBelow ? -drop : 0;
            var light = lights.Add(new Image("fx/glow") { Tint = Palette.Accent.Fade(0.5f) }.Anchored(0.5f, 1, Light * size.X, Light * size.X, right, up - size.Y / 2));
            Letters[i] = Add(new LetterUI(feast, i + 1, light) { IsCounted = isCounted }.Anchored(0.5f, 1, size.X, size.Y, right, up));
            Letters[i].SetQuantity(service.GetLetterQuantity(i + 1));
        }
    }

    public LetterUI[] Letters { get; }
}
