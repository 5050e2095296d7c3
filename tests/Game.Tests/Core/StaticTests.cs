using System.Collections;
using System.Reflection;
using Views;

namespace Core;

public sealed class StaticTests
{
    [Fact]
    public void Whoever_fills_a_static_collection_says_how_it_is_emptied()
    {
        var first = Play();
        Assert.Empty(Play().Where(second => second.Value > first[second.Key]).Select(second => $"{second.Key} wants a StaticState.OnReset"));
    }

    [Fact]
    public void What_has_opened_by_itself_is_forgotten_with_the_game()
    {
        using (new Room())
        {
            UIService.Surprise(() => UIService.OpenModalAsync(ModalType.modal_select_language)).Forget();
            Room.Run(1);
            Assert.True(UIService.IsSurprised);
        }
        Assert.False(UIService.IsSurprised);
    }

    /// <summary>How much of a game each still holds after its end. They are asked for before, since some can only then be made.</summary>
    static Dictionary<string, int> Play()
    {
        Dictionary<string, IEnumerable?> collections;
        using (new Room(prepare: Gates.OpenAll))
        {
            collections = typeof(PlayerService).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters)
                .SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
                .Where(field => field.FieldType.IsAssignableTo(typeof(IEnumerable)) && field.FieldType != typeof(string))
                .ToDictionary(field => $"{field.DeclaringType}.{field.Name}", field => (IEnumerable?)field.GetValue(null));
        }
        return collections.ToDictionary(each => each.Key, each => each.Value?.Cast<object?>().Count() ?? 0);
    }
}
