namespace Ads;

/// <summary>
/// Stands in for a real advertisement: a hero recommends something until a bar is full. Closing the window earlier earns no reward.
/// </summary>
public sealed class ActivityAd : OutsideQuestion
{
    public const string Key = "activity_ad";

    /// <summary>Ids of the heroes who speak. Their texts have keys such as "film_102".</summary>
    static readonly int[] s_speakers = [102, 103, 105, 112];

    readonly Bar _time;

    public ActivityAd() : base(GetLocalizedString("film"), 1220)
    {
        int speaker = s_speakers[(int)Chance.VisualRange(0, s_speakers.Length)];
        Frame.Add(Pieces.CloseButton(Leave).Anchored(1, 1, 92, 92, -30, -12));
        var window = Frame.Add(new PictureWindow("night-road", top: 320).At(36, 76, ModalFrame.Width, 980));
        window.AddBefore(new FigureImage($"hero_{speaker}") { Zoom = 2.1f }.StandAt(305, 950)).Puppet.Play("cheer", loop: true);
        window.AddBefore(new Bubble(GetLocalizedString($"film_{speaker}"), 40).At(330, 90, 560, 230));
        _time = Frame.Add(new Bar(Palette.Accent).At(36, 1082, ModalFrame.Width, 32));
        Frame.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, GetLocalizedString("film_line"), Align.Center).At(36, 1134, ModalFrame.Width, 44));
    }

    /// <summary>Returns false if the player closes the advertisement early.</summary>
    public static Task<bool> Show(TimeSpan length) => Ask(Key, length);

    public override void DidShow(object?[] args)
    {
        float seconds = args is [TimeSpan length, ..] ? (float)length.TotalSeconds : 0;
        Tween.Run(this, "film", seconds, t => _time.Amount = t, Ease.Linear, realTime: true).Then(SayYes);
    }
}
