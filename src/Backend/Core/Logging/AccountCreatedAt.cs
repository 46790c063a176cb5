namespace Quelto.Norvek.Internal;

/// <summary>When an account was made. Servers that don't know it answer with the beginning of their time.</summary>
static class AccountCreatedAt
{
    /// <summary>The time as it came; null when it says nothing.</summary>
    public static DateTime? ToNullable(DateTime? value) =>
        value is { } time && (time.Kind == DateTimeKind.Local ? time.ToUniversalTime() : time) > DateTime.UnixEpoch ? value : null;
}
