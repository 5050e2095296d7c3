/*
 * Looks for state that leaks from one game into the next through static fields. Games are run one
 * after another in the same process, and the later one is checked for leftovers of the earlier.
 */
using System.Collections;
using System.Reflection;
using Views;

namespace Core;

public sealed class StaticTests
{
    [Fact]
    public void Static_collections_do_not_grow_from_game_to_game()
    {
        var first = Play();
        // The first game may fill caches that stay, so its sizes are the measure, and growth in
        // the second game is the fault.
        Assert.Empty(Play().Where(second => second.Value > first[second.Key]).Select(second => $"{second.Key} wants a StaticState.OnReset"));
    }

    [Fact]
    public void A_view_that_opened_by_itself_is_forgotten_with_the_game()
    {
        using (new Room())
        {
            UIService.Surprise(() => UIService.OpenModalAsync(ModalType.modal_select_language)).Forget();
            Room.Run(1);
            Assert.True(UIService.IsDistractedByGame);
        }
        using (new Room()) Assert.False(UIService.IsDistractedByGame);
    }

    [Fact]
    public void A_fight_without_a_window_leaves_no_busy_mark_for_the_next_game()
    {
        // The mark must exist during the fight, or the check after its disposal would prove
        // nothing.
        using (new Fight()) Assert.NotEmpty(UIService.Busy);
        Assert.Empty(UIService.Busy);
    }

    sealed class Fight : GameTest
    {
        public Fight() => Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.gem_dungeon).Forget();
    }

    /// <summary>Starts the game, and returns the size of each static collection.</summary>
    static Dictionary<string, int> Play()
    {
        using var room = new Room(prepare: Gates.OpenAll);
        // Fields of open generic types have no value to read, so these types are left out. The
        // sizes are taken before the room is disposed at the end of the method.
        return typeof(PlayerService).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters)
            .SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Where(field => field.FieldType.IsAssignableTo(typeof(IEnumerable)) && field.FieldType != typeof(string))
            .ToDictionary(field => $"{field.DeclaringType}.{field.Name}", field => (field.GetValue(null) as IEnumerable)?.Cast<object?>().Count() ?? 0);
    }
}
