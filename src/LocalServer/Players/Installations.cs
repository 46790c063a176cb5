using LocalServer.Calls;

namespace LocalServer.Players;

/// <summary>A row of the table installations: where a user last started the game.</summary>
sealed class Installation
{
    public string Platform { get; init; } = "";
    public int PlatformSince { get; init; }
    public string Version { get; init; } = "";
    public int VersionSince { get; init; }
}

static class Installations
{
    public static Installation? Find(Call call, string user) => call.Find<Installation>("SELECT * FROM installations WHERE user = @user", new { user });

    /// <summary>The times tell since when a value is the same, not when it was last seen.</summary>
    public static void Keep(Call call, string platform, string version) => call.Run("""
        INSERT INTO installations (user, platform, platformSince, version, versionSince) VALUES (@User, @platform, @Now, @version, @Now)
        ON CONFLICT DO UPDATE SET
            platformSince = iif(platform = excluded.platform, platformSince, @Now), platform = excluded.platform,
            versionSince = iif(version = excluded.version, versionSince, @Now), version = excluded.version
        """, new { call.User, call.Now, platform, version });
}
