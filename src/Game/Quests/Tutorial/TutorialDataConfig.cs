namespace Tutorial;

/// <summary>The lessons, in the order in which they are given: content/tables/lessons.json.</summary>
public sealed class TutorialDataConfig : ICheckedTable
{
    public const string File = "tables/lessons.json";

    public OrderedDictionary<TutorialFeatureType, TutorialChapter> Chapters { get; init; } = [];

    public static TutorialDataConfig Read() =>
        new() { Chapters = ContentFile.Read<OrderedDictionary<TutorialFeatureType, TutorialChapter>>(File) };

    public TutorialStepCsv? GetStep(TutorialFeatureType chapter, int step) =>
        Chapters.GetValueOrDefault(chapter)?.Steps.ElementAtOrDefault(step - 1);

    public void Check(TableCheck check)
    {
        check.In(File);
        foreach (var (name, chapter) in Chapters)
        {
            CheckConditions($"{name}.opens", chapter.Opens);
            for (int i = 0; i < chapter.Steps.Length; i++)
            {
                var (place, step) = ($"{name}.steps[{i}]", chapter.Steps[i]);
                foreach (string text in new[] { step.Says, step.There }.OfType<string>()) check.Text(place, text);
                if (step.HasGoal) CheckReading(place, () => TutorialGoals.Read(step));
                foreach (string view in step.Way.Concat(step.Hand).Select(hand => hand.Split('/')[0]))
                    check.Require(Templates.Has(view), place, $"there is no view '{view}'");
            }
        }

        void CheckConditions(string place, Dictionary<TutorialUnlockType, string> conditions)
        {
            foreach (var (type, value) in conditions) CheckReading($"{place}.{type}", () => TutorialGoals.Read(type, value));
        }

        void CheckReading(string place, Action read)
        {
            try { read(); }
            catch (Exception error) { check.Require(false, place, error.Message); }
        }
    }
}

/// <param name="Opens">Conditions that all have to hold before the chapter opens.</param>
public sealed record TutorialChapter(Dictionary<TutorialUnlockType, string> Opens, TutorialStepCsv[] Steps)
{
    /// <summary>Whether the player has reached all goals of the chapter. False if it has none.</summary>
    public bool IsKnown => Array.Exists(Steps, step => step.HasGoal)
        && Array.TrueForAll(Steps, step => !step.HasGoal || TutorialGoals.IsReached(step));

    /// <summary>Whether a step that only speaks can be skipped: later steps have goals, but the player has reached them all.</summary>
    /// <param name="step">Number of the step, counted from 1.</param>
    public bool IsNoLongerNeeded(int step) => Steps.Skip(step).Any(later => later.HasGoal) && IsKnown;
}

/// <summary>A step of a lesson. It ends when its goal is reached or, if it has none, when its texts were heard.</summary>
/// <param name="Says">Key of the text that Maren says first, wherever the player is.</param>
/// <param name="There">Key of the text that she says at the place of the step.</param>
/// <param name="Way">Widgets to tap on the way there, as "view/part". The hand points at the last one in sight.</param>
/// <param name="Hand">Widgets to tap there. The hand points at the first that the player can pay for.</param>
/// <param name="Target">Enum member that the goal is about, such as a stat or a dungeon.</param>
/// <param name="Number">Number that the goal asks for, such as a level.</param>
public sealed record TutorialStepCsv(
    string? Says = null, string? There = null, string[]? Way = null, string[]? Hand = null,
    TutorialType Type = TutorialType.show_dialog, string Target = "", int Number = 1)
{
    public string[] Way { get; } = Way ?? [];
    public string[] Hand { get; } = Hand ?? [];
    public bool HasGoal => Type != TutorialType.show_dialog;
}
