namespace Tutorial;

/// <summary>
/// The lessons, chapter by chapter in the order in which they are given: content/tables/lessons.json. A step is one row:
/// <code>
/// {"says": "lesson_step_summon", "hand": ["screen_main_menu/tab_shop", "sheet_summon/premium"], "type": "summon", "target": "item"}
/// </code>
/// </summary>
public sealed class TutorialDataConfig : ICheckedTable
{
    public const string File = "tables/lessons.json";

    public OrderedDictionary<TutorialFeatureType, TutorialChapter> Chapters { get; init; } = [];

    public static TutorialDataConfig Read() => new() { Chapters = ContentFile.Read<OrderedDictionary<TutorialFeatureType, TutorialChapter>>(File) };

    /// <param name="step">Counted from 1.</param>
    public TutorialStepCsv? GetStep(TutorialFeatureType chapter, int step) => Chapters.GetValueOrDefault(chapter)?.Steps.ElementAtOrDefault(step - 1);

    public void Check(TableCheck check)
    {
        check.In(File);
        foreach (var (name, chapter) in Chapters)
            for (int i = 0; i < chapter.Steps.Length; i++)
            {
                var (place, step) = ($"{name}.steps[{i}]", chapter.Steps[i]);
                if (step.Says != null) check.Text(place, step.Says);
                check.Require(step.Type == TutorialType.show_dialog || TutorialGoals.Knows(step.Type), place, $"nobody can tell when '{step.Type} {step.Target}' is done");
                foreach (string hand in step.Hand)
                    check.Require(Templates.Has(hand.Split('/')[0]), place, $"there is no view '{hand.Split('/')[0]}'");
            }
    }
}

/// <param name="Opens">All of it has to hold.</param>
public sealed record TutorialChapter(Dictionary<TutorialUnlockType, string> Opens, TutorialStepCsv[] Steps);

/// <param name="Says">What Maren says once, where the last hand points; without a goal wherever the player is.</param>
/// <param name="Hand">What to tap, the way there first: a view and a named part of it. The last one that can be tapped is pointed at.</param>
/// <param name="When">What has to hold before; so long the step waits.</param>
/// <param name="Type">What ends the step. Without it the player has only to have heard.</param>
/// <param name="Target">Whatever the goal is about, as its enumeration calls it.</param>
/// <param name="Number">How much of it.</param>
public sealed record TutorialStepCsv(
    string? Says = null, string[]? Hand = null, Dictionary<TutorialUnlockType, string>? When = null, TutorialType Type = TutorialType.show_dialog, string Target = "", int Number = 1)
{
    public string[] Hand { get; } = Hand ?? [];
    public Dictionary<TutorialUnlockType, string> When { get; } = When ?? [];
}
