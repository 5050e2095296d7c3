namespace Notification;

/// <summary>What a mark tells: nothing, something to do, or a reward for an advertisement.</summary>
public enum ShowNotificationType { none, dot, ad }
