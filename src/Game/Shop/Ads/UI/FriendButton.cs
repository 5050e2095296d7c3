namespace Ads;

/// <summary>Button of the main screen that leads to a hero who would come along, until the hero does. It has room only for the first name.</summary>
public class FriendButton(string name, int hero, Action open, Func<bool> isWaiting, NotificationType mark, params MessageId[] changes) : MenuOfferButton(
    name, LoadSpriteService.LoadHeroIcon(hero), GetLocalizeResourceName(ResourceType.hero, hero).Split(' ')[0], open, isWaiting, mark, changes);
