namespace Ads;

/// <summary>Button of the main screen for a hero who can join. It has room only for the hero's first name.</summary>
public class FriendButton(string name, int hero, Action open, Func<bool> isWaiting, NotificationType mark, params MessageId[] changes) : MenuOfferButton(
    name, LoadSpriteService.LoadHeroIcon(hero), GetLocalizeResourceName(ResourceType.hero, hero).Split(' ')[0], open, isWaiting, mark, changes);
