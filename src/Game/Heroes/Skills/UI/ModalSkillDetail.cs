/*
 * Adds a skill's cooldown and its description, with the numbers coloured, to the window that
 * skills share with other collectibles.
 */
using System.Text.RegularExpressions;
using Collectibles;

namespace Skills;

/// <summary>All about one skill.</summary>
public partial class ModalSkillDetail : ModalCollectible
{
    readonly Label _descriptionTxt;

    /// <summary>Finds the numbers in a description, which are highlighted.</summary>
    [GeneratedRegex(@"\d+([.,]\d+)*(%|\u00a0s\b)?")]
    static partial Regex Numbers { get; }

    public ModalSkillDetail() : this(isPreview: false) { }

    protected ModalSkillDetail(bool isPreview) : base(PlayerService.SkillService.Skills, isPreview) =>
        _descriptionTxt = About.Add(Pieces.Paragraph(Styles.Body with { Size = 32 }).Sized(Width - 24, 0));

    protected override string Note =>
        string.Create(PlayerCulture, $"{GetLocalizedString("cooldown")} {PlayerService.SkillService.GetCooldownTime(Id):0.#}\u00a0s");

    protected override void Reload()
    {
        base.Reload();
        string description = PlayerService.SkillService.GetSkillDescription(Id);
        // $0 stands for the whole match, so 12.5% is coloured as one piece with its percent sign.
        // A unit s is coloured only if a no-break space joins it to the number.
        _descriptionTxt.Text = Numbers.Replace(description, $"<color=#{Stats.COLOR_FORMAT}>$0</color>");
    }
}
