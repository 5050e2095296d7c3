namespace Notification;

/// <summary>States of a badge: hidden, something to do, or a reward for an advertisement.</summary>
public enum ShowNotificationType { none, dot, ad }
