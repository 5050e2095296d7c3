namespace Outside;

/// <summary>Signs the player in as a user, who stays signed in when the game starts again.</summary>
public interface ISignIn
{
    User? User { get; }

    /// <summary>Raised when the user or the user's accounts change.</summary>
    event Action? Changed;

    Task<SignInAnswer> SignInAsGuest();

    /// <summary>Signs in an earlier user, with any linked account, after the installation has lost its record of the user.</summary>
    Task<SignInAnswer> SignInAgain(string id);

    /// <summary>Checks the user's accounts, which may have been unlinked on another device.</summary>
    Task<SignInAnswer> Reload();

    /// <summary>Lets the player pick an account of a provider such as <see cref="Providers.Google"/>; null if none is picked.</summary>
    Task<Credential?> AskForAccount(string provider);

    /// <summary>Adds the account to the current user, who keeps the id.</summary>
    Task<SignInAnswer> Link(Credential credential);

    /// <summary>Signs in the user who owns the account, or a new user if nobody owns it.</summary>
    Task<SignInAnswer> SignIn(Credential credential);

    Task<SignInAnswer> Unlink(string provider);
    Task<SignInAnswer> ChangeEmail(string email);
    Task<SignInAnswer> DeleteUser();
    void SignOut();
}

public static class Providers
{
    public const string Google = "google.com";
}

/// <summary>An account that the player has with a provider.</summary>
public sealed record Credential(string Provider, string Account, string Email);

public sealed record User(string Id, string Name, string Email, IReadOnlyList<Credential> Accounts)
{
    public bool IsGuest => Accounts.Count == 0;
}

/// <summary>The user as it is now, or the error.</summary>
public readonly record struct SignInAnswer(User? User, SignInError Error)
{
    public static implicit operator SignInAnswer(User? user) => new(user, SignInError.None);
    public static implicit operator SignInAnswer(SignInError error) => new(null, error);
}

public enum SignInError
{
    None = 0,
    Failure = 1,
    CredentialAlreadyInUse = 10,
    ProviderAlreadyLinked = 15,
    NoSuchProvider = 16,
    NetworkRequestFailed = 19,
    UserNotFound = 14,
}
