namespace Config;

/// <summary>A table that can check its rows. The check runs in the tests, and in the game with <c>--developer</c>.</summary>
public interface ICheckedTable
{
    void Check(TableCheck check);
}

/// <summary>Collects the faults of a table. A place is the path of a value in its file, such as <c>heroes.rows[3].rarity</c>.</summary>
public sealed class TableCheck(Type table, List<string> faults)
{
    ContentFile? _file;

    /// <summary>Sets the file to which the following places belong. At first it is curves.json.</summary>
    public void In(string file) => _file = new ContentFile(file);

    public void Require(bool isSound, string place, string message)
    {
        if (isSound) return;
        _file ??= new ContentFile(Curves.FileName);
        faults.Add($"{table}: {_file.Fault(place, message).Message}");
    }

    /// <summary>Checks that no id is used twice and, unless gaps are allowed, that none between the first and the last is missing.</summary>
    public void Ids(string place, IEnumerable<int> ids, bool mayHaveGaps = false)
    {
        int? last = null;
        foreach (int id in ids.Order())
        {
            Require(id != last, place, $"the id {id} is used twice");
            Require(mayHaveGaps || last is null || id <= last + 1, place, $"the ids between {last} and {id} are missing");
            last = id;
        }
    }

    public void Text(string place, string key)
    {
        foreach (var locale in Locale.All)
            Require(LocalizeService.Has(key, locale), place, $"the text '{key}' is missing in content/texts/{locale.Code}");
    }

    public void Sprite(string place, string path) => Require(Art.Has(path), place, $"there is no picture content/art/{path}.svg");

    public void Choices(string place, IEnumerable<ResourceItem> rewards)
    {
        foreach (var choice in rewards.Where(reward => reward.IsChoice))
            Require(ResourceService.GetCustomizeRewards(choice.ResourceId).Count > 0, place, $"the choice {choice.ResourceId} has no rewards to choose from");
    }
}
