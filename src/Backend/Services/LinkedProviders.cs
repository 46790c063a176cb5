namespace Quelto.Norvek.Services;

/// <summary>The ways to sign in that lead to the account, at one moment.</summary>
public sealed class LinkedProvidersSnapshot(IEnumerable<NorvekLoginType>? providers, IEnumerable<AuthIdentityGroup>? linkedGroups)
{
    public static LinkedProvidersSnapshot Empty { get; } = new(null, null);

    public IReadOnlyList<NorvekLoginType> Providers { get; } = [.. (providers ?? []).Distinct()];
    public IReadOnlyList<AuthIdentityGroup> LinkedGroups { get; } = [.. (linkedGroups ?? []).Distinct()];

    public bool IsLinked(NorvekLoginType loginType) => Providers.Contains(loginType);
    public bool IsGroupLinked(AuthIdentityGroup group) => LinkedGroups.Contains(group);
}

/// <summary>Whether a kind of sign-in is linked in the way that the game intends.</summary>
/// <param name="LinkedVia">Through which of the group's sign-ins it is linked, as far as this device knows.</param>
/// <param name="AccountChanged">The platform's player is another one than before.</param>
public sealed record ProviderTransitionInfo(
    AuthIdentityGroup Group, NorvekLoginType IntendedProvider, IReadOnlyList<NorvekLoginType> LinkedVia, bool GroupLinked, bool LinkedViaIntendedProvider,
    bool AccountChanged)
{
    public bool IsProviderMismatch => GroupLinked && !LinkedViaIntendedProvider;
    public bool RequiresAttention => IsProviderMismatch || AccountChanged;
}

/// <summary>What came of moving a Google sign-in. Deferred: the player would have been asked, and he hadn't begun it himself.</summary>
public enum GoogleMigrationStatus { NotNeeded, Migrated, Failed, Deferred }
public enum GoogleMigrationTrigger { Automatic, Manual }

/// <summary>How moving the account's Google sign-in from one of the two ways to the other went.</summary>
/// <param name="From">Through which it was linked, if that is known.</param>
/// <param name="AccountChanged">It is another Google account now.</param>
public sealed record GoogleMigrationResult(GoogleMigrationStatus Status, NorvekLoginType? From, NorvekLoginType To, bool AccountChanged = false)
{
    public bool DidMigrate => Status == GoogleMigrationStatus.Migrated;
}
