namespace Quelto.Norvek.Internal;

// To which account the old id leads, and which one goes on.
sealed partial class LegacyAccountMigration
{
    static readonly TimeSpan NewFor = TimeSpan.FromMinutes(2);

    /// <summary>The session with which the player goes on and to which the present id has yet to be linked; null when the attempt is over.</summary>
    async Task<Session?> ResolveAsync(IAccountClient accounts, Session session, CancellationToken token)
    {
        Account active = await accounts.GetAccountAsync(token, session.Token);
        bool isKnownNow = Has(active, _attempt.DeviceId);
        if (!Has(active, LegacyDeviceId))
        {
            return await ResolveConflictAsync(accounts, session, active.User,
                isKnownNow ? LegacyAccountConflictReason.DeviceIdOwnedByAnotherAccount : LegacyAccountConflictReason.LegacyAccountNotActive, token);
        }
        if (!isKnownNow) return session;
        Succeed(LegacyMigrationResult.AlreadyMigrated, "Legacy account migration already complete: the legacy account carries the current device id.");
        return null;
    }

    async Task<Session?> ResolveConflictAsync(
        IAccountClient accounts, Session session, User? active, LegacyAccountConflictReason reason, CancellationToken token)
    {
        _attempt = _attempt with { ActiveUserId = session.UserId };
        if (Find<INorvekApiClient>() is not { } calls)
        {
            Fail("INorvekApiClient is not ready.");
            return null;
        }
        Session legacy = await AuthenticateAsync(calls, token);
        if (string.IsNullOrEmpty(legacy.Token))
        {
            Fail("Legacy device auth returned no session.");
            return null;
        }
        if (legacy.UserId == session.UserId)
        {
            Log.Info("Legacy device id resolves to the already-authenticated account; completing without a conflict.");
            return session;
        }
        _attempt = _attempt with { LegacyUserId = legacy.UserId, ConflictReason = reason };
        User? old = await FindUserAsync(accounts, legacy, token);
        // Only for the device's own account. Whoever has gone over to his platform's still has that one, which would be merged as well.
        if (reason == LegacyAccountConflictReason.DeviceIdOwnedByAnotherAccount)
        {
            DateTime now = DateTime.UnixEpoch.AddSeconds((await calls.GetServerTimeAsync(token)).EpochSeconds);
            // Signing in by an id that nobody has makes an account. There is nothing in it to ask about.
            if (IsNew(old, now)) return await MergeAsync(accounts, legacy, session, token);
            if (IsNew(active, now)) return await MergeAsync(accounts, session, legacy, token);
        }
        LegacyAccountConflict conflict = new(Side(session.UserId, true, active), Side(legacy.UserId, false, old),
            session.Token!, legacy.Token, LegacyDeviceId!, _attempt.DeviceId!, reason);
        Log.Warn($"Legacy account migration needs a decision ({reason}): active account '{session.UserId}' vs legacy account '{legacy.UserId}'.");
        return await AskAsync(conflict, token) switch
        {
            LegacyMigrationChoice.KeepLegacyAccount => await MergeAsync(accounts, session, legacy, token),
            LegacyMigrationChoice.KeepActiveAccount => await MergeAsync(accounts, legacy, session, token),
            _ => null,
        };
    }

    /// <summary>Null when the migrator has failed; what it answers else is written down.</summary>
    async Task<LegacyMigrationChoice?> AskAsync(LegacyAccountConflict conflict, CancellationToken token)
    {
        LegacyMigrationChoice choice;
        try { choice = await Migrator.ResolveConflictAsync(conflict, token); }
        catch (Exception exception) when (!token.IsCancellationRequested && !GrpcCallCancellation.IsCancellation(exception))
        {
            Log.Exception(exception, $"Legacy device migrator '{MigratorName}' threw from ResolveConflictAsync; nothing merged. Retrying on the next launch.");
            Report(LegacyMigrationResult.Failed, "ResolveConflictAsync threw: " + exception.Message);
            return null;
        }
        _attempt = _attempt with { Choice = choice };
        if (choice is LegacyMigrationChoice.KeepLegacyAccount or LegacyMigrationChoice.KeepActiveAccount) return choice;
        Log.Info("Legacy account migration declined by the migrator; nothing merged or linked.");
        Report(LegacyMigrationResult.Aborted);
        return null;
    }

    /// <summary>Gives the session of the account that remains.</summary>
    static async Task<Session> MergeAsync(IAccountClient accounts, Session from, Session into, CancellationToken token)
    {
        await accounts.MergeAccountAsync(from.Token!, into.Token, token);
        Log.Info($"Legacy account migration merged account '{from.UserId}' into account '{into.UserId}'.");
        return into;
    }

    static async Task<User?> FindUserAsync(IAccountClient accounts, Session session, CancellationToken token)
    {
        try { return (await accounts.GetAccountAsync(token, session.Token)).User; }
        catch (Exception exception) when (!GrpcCallCancellation.IsCancellation(exception))
        {
            Log.Warn("Could not fetch legacy-account metadata for the migration conflict (non-fatal): " + exception.Message);
            return null;
        }
    }

    static bool IsNew(User? user, DateTime now) => AccountCreatedAt.ToNullable(user?.CreateTime) is { } created && now - created < NewFor;

    static AccountSide Side(string? userId, bool isCurrent, User? user) =>
        new(userId, isCurrent, user?.DisplayName, AccountCreatedAt.ToNullable(user?.CreateTime));
}
