using System.Globalization;

namespace Workshop;

/// <summary>Records an animation as PNG files with a transparent background. The animation waits while a picture is written.</summary>
/// <param name="shoot">Writes the current picture to a file.</param>
/// <param name="advance">Advances the animation by some seconds.</param>
public sealed class ScreenShotMovie(Func<string, Task> shoot, Action<float> advance)
{
    const string FrameName = "{0:D4} shot.png";

    public string Folder { get; init; } = "ScreenshotFolder";
    public int FrameRate { get; init; } = 25;
    /// <summary>Number of pictures written.</summary>
    public int Frame { get; private set; }
    /// <summary>Folder of the pictures, a new one for each recording.</summary>
    public string RealFolder { get; private set; } = "";

    /// <summary>A picture that cannot be written is logged and left out.</summary>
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
