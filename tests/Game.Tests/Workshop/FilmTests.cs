/*
 * Checks that a capture takes a folder name that is still free and goes on after a picture fails
 * to write, using a fake shot and a clock that merely adds up the waits.
 */
namespace WorkshopTests;

public sealed class FilmTests : IDisposable
{
    readonly string _home = Directory.CreateTempSubdirectory("films").FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Fact]
    public async Task Each_recording_has_its_own_folder_and_lacks_only_unwritable_pictures()
    {
        string folder = Path.Combine(_home, "film");
        Directory.CreateDirectory(folder);
        Directory.CreateDirectory(folder + " (1)");
        float time = 0;
        var movie = new ScreenShotMovie(Shoot, seconds => time += seconds) { Folder = folder, FrameRate = 10 };

        await movie.StartCapture(seconds: 0.42f);

        // At 10 frames a second, 0.42 seconds take five shots, numbered 0 to 4, and 0.5 seconds of
        // waiting. Shot 2 throws, yet its number is used up and the next file is 0003.
        Assert.Equal((folder + " (2)", 4, 0.5f), (movie.RealFolder, movie.Frame, MathF.Round(time, 3)));
        Assert.Equal(["0000 shot.png", "0001 shot.png", "0003 shot.png", "0004 shot.png"], Directory.GetFiles(movie.RealFolder).Select(Path.GetFileName).Order());

        Task Shoot(string file) => file.Contains("0002") ? throw new IOException("The disk is full.") : File.WriteAllTextAsync(file, "");
    }
}
