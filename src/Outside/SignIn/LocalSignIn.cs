/*
 * Keeps one user in a local file and ties each linked account to a cloud document that names the
 * user's id. Nearly all steps run through Online, which answers with an error when the device is
 * offline or a file operation fails. Signing in, linking, unlinking and changing the email end in
 * Become, which saves the user and then raises Changed. Documents are written or deleted before
 * the local user changes, so a refused cloud call leaves that user as it was. Reload instead
 * narrows User to the accounts that the documents still confirm, without saving the result.
 */
namespace Outside;

/// <summary>
/// Signs users in without a server. A file keeps this installation's user. The document store, which installations may share, keeps all accounts.
/// </summary>
public sealed class LocalSignIn : ISignIn
{
    const string File = "user.json";
    const string Accounts = "accounts", UserId = "user_id", Name = "name";

    readonly LocalFolder _folder;
    readonly ICloud _cloud;
    readonly IDevice _device;
    readonly Func<string, Credential?> _pickAccount;

    /// <summary>Includes accounts that are missing in the document store, since they may come back.</summary>
    User? _stored;

    /// <param name="pickAccount">Returns the player's account with a provider, or null if the provider is not available.</param>
    public LocalSignIn(LocalFolder folder, ICloud cloud, IDevice device, Func<string, Credential?> pickAccount)
    {
        (_folder, _cloud, _device, _pickAccount) = (folder, cloud, device, pickAccount);
        // JSON can hold null in a list whose type forbids it, and KeyOf would throw on such an
        // entry, so the check refuses a user that has one.
        User = _stored = folder.Read<User>(File, user => user.Accounts.All(account => account != null));
    }

    public User? User { get; private set; }

    public event Action? Changed;

    /// <summary>
    /// Keeps a user who is already there, so a second call makes no new id.
    /// </summary>
    public Task<SignInAnswer> SignInAsGuest() => Online(() =>
        Task.FromResult<SignInAnswer>(User ?? Become(new User(Guid.NewGuid().ToString("N"), "", "", []))));

    public Task<SignInAnswer> SignInAgain(string id) => Online(async () =>
    {
        if (_pickAccount(Providers.Google) is { } credential)
        {
            var owner = await _cloud.Get(Accounts, KeyOf(credential));
            // The account may belong to this user, so don't sign the user in as a guest.
            if (owner.State is DocumentState.Failed or DocumentState.Damaged)
                return SignInError.Failure;
            // A missing field or one that is not a string gives null, so an absent document or one
            // of another user falls through to the guest below.
            if (owner.Fields.GetValueOrDefault(UserId) as string == id)
                return Become(UserOf(owner, id, credential));
        }
        return Become(new User(id, "", "", []));
    });

    /// <summary>
    /// Starts from _stored, not from User, so an account left out earlier can return. With two
    /// stored accounts and one absent document, User gets one account; once that document names the
    /// user again, the next call gives two.
    /// </summary>
    public Task<SignInAnswer> Reload() => Online(async () =>
    {
        if (_stored is not { } user)
            return SignInError.UserNotFound;
        var owned = new List<Credential>();
        foreach (var credential in user.Accounts)
        {
            var owner = await _cloud.Get(Accounts, KeyOf(credential));
            // A failed or damaged lookup proves nothing about the owner, so the account stays. It
            // goes only if the lookup works and does not name this user.
            if (owner.State is DocumentState.Failed or DocumentState.Damaged || owner.Fields.GetValueOrDefault(UserId) as string == user.Id)
                owned.Add(credential);
        }
        if (User?.Accounts.Count == owned.Count)
            return User;
        User = user with { Accounts = owned };
        Changed?.Invoke();
        return User;
    });

    public Task<Credential?> AskForAccount(string provider) => Task.FromResult(_device.IsOnline ? _pickAccount(provider) : null);

    public Task<SignInAnswer> Link(Credential credential) => Online(async () =>
    {
        if (User is not { } user)
            return SignInError.UserNotFound;
        if (user.Accounts.Any(account => account.Provider == credential.Provider))
            return SignInError.ProviderAlreadyLinked;
        var owner = await _cloud.Get(Accounts, KeyOf(credential));
        // Only an absent document may be claimed. One that already names this same user is refused
        // too.
        if (owner.State != DocumentState.Absent)
            return owner.State == DocumentState.Found ? SignInError.CredentialAlreadyInUse : SignInError.Failure;
        return await Own(user, credential);
    });

    public Task<SignInAnswer> SignIn(Credential credential) => Online(async () =>
    {
        var owner = await _cloud.Get(Accounts, KeyOf(credential));
        // A document that is found without a text id gives Failure, not a new user, so nothing is
        // written over it.
        return owner.State switch
        {
            DocumentState.Found when owner.Fields.GetValueOrDefault(UserId) is string id =>
                Become(UserOf(owner, id, credential)),
            DocumentState.Absent => await Own(new User(Guid.NewGuid().ToString("N"), "", credential.Email, []), credential),
            _ => SignInError.Failure,
        };
    });

    public Task<SignInAnswer> Unlink(string provider) => Online(async () =>
    {
        if (User?.Accounts.FirstOrDefault(account => account.Provider == provider) is not { } credential)
            return SignInError.NoSuchProvider;
        // The document goes first. If that fails, the account stays linked here too.
        if (!await _cloud.Delete(Accounts, KeyOf(credential)))
            return SignInError.Failure;
        return Become(User with { Accounts = [.. User.Accounts.Where(account => account != credential)] });
    });

    /// <summary>
    /// Documents carry only the id and the name, so a new address changes just the local file.
    /// </summary>
    public Task<SignInAnswer> ChangeEmail(string email) => Online(() =>
        Task.FromResult<SignInAnswer>(User == null ? SignInError.UserNotFound : Become(User with { Email = email })));

    /// <summary>
    /// Stops at the first document that cannot be deleted and leaves the user signed in, though
    /// earlier ones are gone by then. Without a user the loop is empty and the answer is still
    /// None.
    /// </summary>
    public Task<SignInAnswer> DeleteUser() => Online(async () =>
    {
        foreach (var credential in User?.Accounts ?? [])
        {
            if (!await _cloud.Delete(Accounts, KeyOf(credential)))
                return SignInError.Failure;
        }
        SignOut();
        return SignInError.None;
    });

    /// <summary>
    /// Needs no connection and leaves the documents in place, so SignIn with a linked account finds
    /// the same id again.
    /// </summary>
    public void SignOut()
    {
        _folder.Delete(File);
        User = _stored = null;
        Changed?.Invoke();
    }

    async Task<SignInAnswer> Own(User user, Credential credential)
    {
        var owner = new Dictionary<string, object?> { [UserId] = user.Id, [Name] = user.Name };
        if (!await _cloud.Set(Accounts, KeyOf(credential), owner))
            return SignInError.Failure;
        return Become(user with { Accounts = [.. user.Accounts, credential] });
    }

    User Become(User user)
    {
        // The file comes first: if writing throws, User and _stored keep their old value and
        // nobody is told of a change.
        _folder.Write(File, user);
        User = _stored = user;
        Changed?.Invoke();
        return user;
    }

    /// <summary>
    /// Looks at the connection once, before the step. Exceptions other than the two file errors
    /// reach the caller through the task.
    /// </summary>
    async Task<SignInAnswer> Online(Func<Task<SignInAnswer>> step)
    {
        if (!_device.IsOnline)
            return SignInError.NetworkRequestFailed;
        try
        {
            return await step();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return SignInError.Failure;
        }
    }

    /// <summary>
    /// The user gets only the account used to sign in, since nothing looks up other documents with
    /// the same id.
    /// </summary>
    static User UserOf(DocumentAnswer owner, string id, Credential credential) =>
        new(id, owner.Fields.GetValueOrDefault(Name) as string ?? "", credential.Email, [credential]);

    static string KeyOf(Credential credential) => $"{credential.Provider}:{credential.Account}";
}
