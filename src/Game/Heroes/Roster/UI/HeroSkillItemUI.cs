/*
 * Shows a hero's skill in a locked or an unlocked state, which the caller decides and passes to
 * InitData. Each call sets all parts that depend on the hero or the state, so one widget can be
 * reused for different heroes.
 */
namespace Player;

/// <summary>A hero's signature skill, with its description.</summary>
public sealed class HeroSkillItemUI : Widget
{
    readonly Image _icon, _lockObj;
    readonly Label _name, _descriptionTxt, _holderLevel;

    public HeroSkillItemUI()
    {
        this.Sized(1032, 128);
        Add(Pieces.Row().Fill());
        var ring = Add(new Image("ui/skill").At(10, 7, 112, 112));
        _icon = ring.Add(Pieces.Inside(new Image { KeepShape = true }, 0.62f));
        _lockObj = ring.Add(new Image("icons/lock").Anchored(1, 0, 56, 56, -18, 22));
        _name = Add(Pieces.Text(Styles.Name with { Color = Palette.Accent }).Across(10, 40, 146, 24));
        _holderLevel = Add(Pieces.Text(Styles.Small, align: Align.Right).Across(10, 40, 500, 24));
        _descriptionTxt = Add(new Label(Styles.Body) { Wraps = true, Across = Across.Top }.Fill(146, 48, 20, 4));
    }

    public void InitData(int heroId, bool isUnlocked, HeroSkillConfigCsv row)
    {
        _icon.Sprite = LoadSpriteService.LoadHeroSkillIcon(heroId);
        _icon.Tint = isUnlocked ? Color.White : Palette.Ink.Fade(0.75f);
        _lockObj.Visible = !isUnlocked;
        _name.Text = GetLocalizedString($"hero_skill_name_{heroId}");
        // The level needed is shown only while the skill is locked.
        _holderLevel.Text = isUnlocked ? "" : GetLocalizedString("hero_skill_can_obtain_by_level", row.levelUnlock);
        // The service looks up the skill by hero id and fills in its parameter. A locked skill can
        // be read too, only in a quieter colour.
        _descriptionTxt.Text = PlayerService.HeroService.GetHeroSkillDescription(heroId);
        _descriptionTxt.Color = isUnlocked ? Palette.Text : Palette.Quiet;
    }
}
