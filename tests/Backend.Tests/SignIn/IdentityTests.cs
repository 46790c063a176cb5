using Engine;
using Quelto.Identity;
using Quelto.Identity.StickyId;
using Quelto.Identity.StickyId.Android;

namespace Backend.Tests.SignIn;

/// <summary>The names of the device: which of them stay, and when.</summary>
public sealed class IdentityTests : IDisposable, IDevicePreferences, INativeIds
{
    readonly SdkWorld world = new();
    readonly Dictionary<string, string> stored = [];
    bool isLocked, isFull;

    public IdentityTests() => AppMainThread.Capture();

    public void Dispose() => world.Dispose();

    bool IDevicePreferences.AllowsBackup => true;
    string IDevicePreferences.GetString(string key) => stored.GetValueOrDefault(key, "");

    bool IDevicePreferences.Commit(string key, string? value)
    {
        if (isFull) return false;
        if (value == null) stored.Remove(key);
        else stored[key] = value;
        return true;
    }

    public byte[]? MediaDrmId { get; set; }
    public string? GsfId { get; set; }
    public string? AndroidId => throw new InvalidOperationException("no such service");
    public string DeviceId { get; set; } = "machine";

    [Fact]
    public void The_device_keeps_its_id_and_gets_no_other_while_it_cannot_be_read()
    {
        isLocked = true;
        IdentityService identity = Create();
        Assert.Equal((null, null, false), (identity.GetStickyId(), identity.GetStickyId(), identity.IsStickyIdReady()));
        Assert.ThrowsAny<OperationCanceledException>(() => world.Await(identity.GetStickyIdAsync(0)));
        Assert.Single(world.Logged(LogLevel.Error));
        Task<string> waiting = identity.GetStickyIdAsync(30);
        (isLocked, isFull) = (false, true);
        string id = world.Await(waiting);
        Assert.Equal(id, identity.GetStickyId());
        Assert.Empty(stored);
        isFull = false;
        Assert.Equal((id, id), (identity.GetStickyId(), Assert.Single(stored).Value));
        Assert.Equal(id, Create().GetStickyId());
        Assert.Null(world.Await(Task.Run(Create().GetStickyId)));
        identity.ResetStickyId();
        Assert.NotEqual(id, identity.GetStickyId());
    }

    [Fact]
    public void An_id_that_found_no_room_on_the_disk_gets_there_later()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-identity-");
        try
        {
            DirectoryInfo obstacle = folder.CreateSubdirectory("quelto_identity.json");
            StickyIdService service = StickyIdServiceFactory.Get(folder.FullName);
            string? id = service.GetOrCreate(out bool isPersisted);
            Assert.False(isPersisted);
            Assert.Equal((id, false), (service.GetOrCreate(out isPersisted), isPersisted));
            obstacle.Delete();
            Assert.Equal((id, true), (service.GetOrCreate(out isPersisted), isPersisted));
            Assert.Equal(id, StickyIdServiceFactory.Get(folder.FullName).GetOrCreate(out _));
        }
        finally { folder.Delete(true); }
    }

    [Fact]
    public void Each_name_lives_as_long_as_it_should()
    {
        IdentityService identity = Create();
        string installation = identity.GetInstallationId(), other = identity.GetNonStickyId(), analytics = identity.GetQueltoId();
        identity.ClearInstallationId();
        Assert.NotEqual(installation, identity.GetInstallationId());
        Assert.Equal((other, analytics), (identity.GetNonStickyId(), identity.GetQueltoId()));
        string sticky = identity.GetStickyId()!;
        identity.ResetLocalData();
        string[] fresh = [identity.GetInstallationId(), identity.GetNonStickyId(), identity.GetQueltoId(), identity.GetStickyId()!];
        Assert.Empty(fresh.Intersect([installation, other, analytics, sticky]));
    }

    [Fact]
    public void The_old_id_comes_from_the_best_that_the_device_has()
    {
        IdentityService identity = Create();
        Assert.Equal(Hash("device", "machine"), identity.GetLegacyStickyId());
        GsfId = "null";
        Assert.Equal(Hash("device", "machine"), identity.GetLegacyStickyId());
        GsfId = "17";
        Assert.Equal(Hash("gsf", "17"), identity.GetLegacyStickyId());
        MediaDrmId = [10, 255];
        Assert.Equal(Hash("gsf", "17"), identity.GetLegacyStickyId());
        identity.ResetStickyId();
        Assert.Equal(Hash("mediadrm", "0aff"), identity.GetLegacyStickyId());
        Assert.Contains(world.Logged(LogLevel.Warning), line => line.EndsWith("Android ID not available: no such service"));

        static string Hash(string source, string id) => StickyIdHash.Sha256Hex($"com.kestrune:{source}:{id}");
    }

    IdentityService Create()
    {
        AndroidLegacyStickyIdProvider old = new(new(this));
        AndroidBackedUpGuidStorage storage = new(() => isLocked ? throw new IOException("locked") : this);
        return new(new UserAuthProvider.Factory.UserAuthProviderSelector(null, [UserAuthProvider.AuthProviderType.Mock]),
            new(new(new AndroidBackedUpGuidProvider(), storage), new(old, new AndroidLegacyStickyIdStorage(old))));
    }
}
