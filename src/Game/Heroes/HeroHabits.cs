using Skills;

namespace Player;

/// <summary>What the patient player does with shards and copies: the cheapest hero first, every skill, and the best ones come along.</summary>
static class HeroHabits
{
    public static void TrainHeroes()
    {
        var heroes = PlayerService.HeroService;
        foreach (var waiting in heroes.GetAllHeroesOwned().Where(heroes.IsHeroInAscensionStatus)) heroes.OnAscensionHero(waiting);
        while (heroes.GetNoti())
        {
            var cheapest = heroes.GetAllHeroesOwned().Select(heroes.GetPlayerHero).Where(heroes.CanEnhanceHero).MinBy(hero => hero.Level)!;
            heroes.OnEnhanceHero(cheapest.HeroType);
        }
    }

    public static void GrowSkills()
    {
        var skills = PlayerService.SkillService;
        foreach (var skill in skills.GetHighestOwnedSkillIds(int.MaxValue))
            while (skills.CanEnhance(skill)) skills.EnhanceOneSkill(skill);
        if (!skills.GetHighestOwnedSkillIds(skills.GetSkillSlots().Keys.Count(SkillService.IsSlotUnlocked)).TrueForAll(skills.IsSkillEquipped))
            skills.QuickEquip();
    }
}
