using UI;
using VelBase;

namespace PlayerData;

public static partial class Wiring
{
    static partial void MainMenu()
    {
        Templates.Add<ActivityStartGame>(nameof(ActivityType.activity_start_game));
        Templates.Add<ScreenMainMenu>(nameof(ScreenType.screen_main_menu));
    }
}
