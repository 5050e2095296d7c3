namespace Ads;

/// <summary>The way from the main screen to somebody who would come along, until they do. There is room for a first name.</summary>
public class FriendButton(string name, int hero, Action open, Func<bool> isWaiting, NotificationType mark, params MessageId[] changes) : MenuOfferButton(
    name, LoadSpriteService.LoadHeroIcon(hero), GetLocalizeResourceName(ResourceType.hero, hero).Split(' ')[0], open, isWaiting, mark, changes);
