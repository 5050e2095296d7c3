namespace Outside;

/// <summary>Who plays. The user stays signed in across runs.</summary>
public interface ISignIn
{
    User? User { get; }

    /// <summary>The user is another one than before, or nobody any more.</summary>
    event Action? Changed;

    Task<SignInAnswer> SignInAsGuest();

    /// <summary>Makes this user, with the account that is his, the user of now again on a device that has forgotten who plays.</summary>
    Task<SignInAnswer> SignInAgain(string id);

    /// <summary>Asks whether the accounts are still the user's: another of his devices may have deleted them.</summary>
    Task<SignInAnswer> Reload();

    /// <summary>Lets the player pick an account of a provider such as <see cref="Providers.Google"/>; null when none was picked.</summary>
    Task<Credential?> AskForAccount(string provider);

    /// <summary>Adds the account to the user of now, who keeps the id.</summary>
    Task<SignInAnswer> Link(Credential credential);

    /// <summary>Makes the user who owns the account the user of now.</summary>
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

/// <summary>The user after the step, or the error for which it was refused.</summary>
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
