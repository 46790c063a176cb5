using Quelto.Norvek.Services;
using Quelto.Norvek.Storage;

namespace Quelto.Norvek.Internal;

/// <summary>
/// What this device knows of the account's other ways to sign in. Several sign-ins may lead to one identity, as two do to a Google account: they are a group.
/// The backend knows which groups are linked; through which sign-in one was linked is only known here.
/// </summary>
[StorageObject("linkedauthproviders", true, true)]
public sealed class LinkedAuthProvidersCache : StorageObject<LinkedAuthProvidersCache>
{
    static readonly NorvekLoginType[] LoginTypes = Enum.GetValues<NorvekLoginType>();

    /// <summary>Names of login types and of groups; those of later versions stay.</summary>
    public List<string> KnownProviders { get; set; } = [];
    public List<string> LinkedGroups { get; set; } = [];
    public string? LastGoogleId { get; set; }

    /// <summary>The backend has said that there is no Google account to move.</summary>
    public bool GoogleReconcileCompleted { get; set; }

    public LinkedProvidersSnapshot MakeSnapshot() => new(Read<NorvekLoginType>(KnownProviders), Read<AuthIdentityGroup>(LinkedGroups));

    public static IEnumerable<NorvekLoginType> ProvidersOf(AuthIdentityGroup group) =>
        LoginTypes.Distinct().Where(type => NorvekAuthProviderMapping.ToIdentityGroup(type) == group);

    public void Add(NorvekLoginType loginType, AuthIdentityGroup group)
    {
        AddOnce(KnownProviders, loginType.ToString());
        AddOnce(LinkedGroups, group.ToString());
        if (group == AuthIdentityGroup.Google) GoogleReconcileCompleted = false;
    }

    public void Remove(AuthIdentityGroup group)
    {
        LinkedGroups.Remove(group.ToString());
        KnownProviders.RemoveAll(name => Enum.TryParse(name, out NorvekLoginType type) && NorvekAuthProviderMapping.ToIdentityGroup(type) == group);
        if (group == AuthIdentityGroup.Google) (LastGoogleId, GoogleReconcileCompleted) = (null, true);
    }

    /// <summary>The backend is right. True when the account's player has another Google account than before.</summary>
    public bool Reconcile(Account account)
    {
        string? googleId = account.User?.GoogleId is { Length: > 0 } id ? id : null;
        bool isOther = googleId != null && LastGoogleId != null && googleId != LastGoogleId;
        foreach (AuthIdentityGroup group in Enum.GetValues<AuthIdentityGroup>())
        {
            if (NorvekAuthProviderMapping.IsGroupLinkedOnServer(group, account)) AddOnce(LinkedGroups, group.ToString());
            else Remove(group);
        }
        (LastGoogleId, GoogleReconcileCompleted) = (googleId, googleId == null);
        return isOther;
    }

    /// <summary>Some login types have two names, and either may be written.</summary>
    static IEnumerable<T> Read<T>(List<string> names) where T : struct, Enum => Enum.GetNames<T>().Where(names.Contains).Select(Enum.Parse<T>);

    static void AddOnce(List<string> names, string name)
    {
        if (!names.Contains(name)) names.Add(name);
    }
}
