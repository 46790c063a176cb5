using LocalServer.Calls;

namespace LocalServer.Storage;

/// <summary>
/// A row of the table masters. Only one of a player's installations, the master, may write his saved game, so that two devices don't undo each other's
/// progress. Another one becomes the master by synchronising.
/// </summary>
sealed class MasterLock
{
    public string Master { get; private set; } = "";
    public string Syncing { get; private set; } = "";
    public long Deadline { get; private set; }

    /// <summary>A synchronisation that has passed its deadline counts as none, and so does one that began while the server's clock was ahead.</summary>
    public static MasterLock Read(Call call)
    {
        MasterLock found = call.Find<MasterLock>("SELECT master, syncing, deadline FROM masters WHERE user = @User", new { call.User }) ?? new();
        if (found.Deadline <= call.Now || found.Deadline > LatestDeadline(call)) found.Syncing = "";
        return found;
    }

    public void BeginSync(Call call, string installation)
    {
        Syncing = installation;
        Deadline = LatestDeadline(call);
        Store(call);
    }

    public void EndSync(Call call)
    {
        Master = Syncing;
        Syncing = "";
        Store(call);
    }

    static long LatestDeadline(Call call) => call.Now + (long)call.Options.SyncLock.TotalSeconds;

    void Store(Call call) => call.Run("INSERT OR REPLACE INTO masters (user, master, syncing, deadline) VALUES (@User, @Master, @Syncing, @Deadline)",
        new { call.User, Master, Syncing, Deadline });

    public Wire.ActiveSyncData? ActiveSync => Syncing.Length == 0 ? null : new() { SyncingInstallationId = Syncing, DeadlineUnix = (int)Deadline };

    public Wire.SyncStatus StatusFor(string installation) => new()
    {
        LockStatus = Syncing.Length > 0 ? Wire.SyncStatus.Types.LockStatus.Syncing
            : Master == installation ? Wire.SyncStatus.Types.LockStatus.Master
            : Wire.SyncStatus.Types.LockStatus.NotMaster,
        ActiveSyncData = ActiveSync,
        MasterInstallationId = Master,
    };
}
