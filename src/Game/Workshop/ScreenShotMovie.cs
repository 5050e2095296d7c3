using System.Globalization;

namespace Workshop;

/// <summary>
/// Films a stage: a PNG for each moment, with nothing behind what moves. Its time goes on only from picture to picture, however long it
/// takes to write them.
/// </summary>
/// <param name="shoot">Writes the stage into a file.</param>
/// <param name="advance">Moves it on by so many seconds.</param>
public sealed class ScreenShotMovie(Func<string, Task> shoot, Action<float> advance)
{
    const string FrameName = "{0:D4} shot.png";

    public string Folder { get; init; } = "ScreenshotFolder";
    public int FrameRate { get; init; } = 25;
    /// <summary>Pictures that were written.</summary>
    public int Frame { get; private set; }
    /// <summary>Where they are: beside those of earlier films.</summary>
    public string RealFolder { get; private set; } = "";

    /// <summary>A picture that cannot be written is missing, and the film goes on.</summary>
    public async Task StartCapture(float seconds)
    {
        CreateFolder();
        int framesToCapture = (int)MathF.Ceiling(FrameRate * seconds);
        for (int i = 0; i < framesToCapture; i++)
        {
            string path = Path.Combine(RealFolder, string.Format(CultureInfo.InvariantCulture, FrameName, i));
            try
            {
                await shoot(path);
                Frame++;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                LogHelper.LogError($"The picture {path} cannot be written: {error.Message}");
            }
            advance(1f / FrameRate);
        }
    }

    void CreateFolder()
    {
        RealFolder = Path.GetFullPath(Folder);
        for (int i = 1; Directory.Exists(RealFolder); i++) RealFolder = Path.GetFullPath($"{Folder} ({i})");
        Directory.CreateDirectory(RealFolder);
    }
}
