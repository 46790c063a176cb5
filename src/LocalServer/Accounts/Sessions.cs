using LocalServer.Calls;

namespace LocalServer.Accounts;

/// <summary>A row of the table sessions: a player's sign-in on one device. Its tokens are hashes.</summary>
sealed class Session
{
    public string Token { get; init; } = "";
    public string User { get; init; } = "";

    /// <summary>The token of the session that this one replaces once it is used; null afterwards.</summary>
    public string? Replaces { get; init; }
}

static class Sessions
{
    /// <summary>The game renews its session at its start only, so a session has to live as long as it is used.</summary>
    const long Lifetime = 60 * 24 * 3600;

    public static Wire.Session Start(Call call, string user, Session? replaced = null)
    {
        call.Run("DELETE FROM sessions WHERE used <= @Oldest", new { Oldest = call.Now - Lifetime });
        Wire.Session session = new() { Token = Secrets.NewToken(), RefreshToken = Secrets.NewToken(), UserId = user };
        call.Run("INSERT INTO sessions (token, refreshToken, user, used, replaces) VALUES (@Token, @RefreshToken, @User, @Now, @Replaces)", new
        {
            Token = Secrets.HashToken(session.Token),
            RefreshToken = Secrets.HashToken(session.RefreshToken),
            User = user,
            call.Now,
            Replaces = replaced?.Token,
        });
        return session;
    }

    public static Session? Find(Call call, string token) =>
        call.Find<Session>("SELECT token, user, replaces FROM sessions WHERE token = @Hash AND used > @Oldest", Key(call, token));

    public static Session? FindByRefreshToken(Call call, string token) =>
        call.Find<Session>("SELECT token, user, replaces FROM sessions WHERE refreshToken = @Hash AND used > @Oldest", Key(call, token));

    static object Key(Call call, string token) => new { Hash = Secrets.HashToken(token), Oldest = call.Now - Lifetime };

    /// <summary>
    /// Notes that the session is in use. Only now does the one end that it replaces: a game that died before it could store the new tokens comes back with the
    /// old ones.
    /// </summary>
    public static void Use(Call call, Session session)
    {
        if (session.Replaces != null)
            call.Run("DELETE FROM sessions WHERE token = @Replaces OR (replaces = @Replaces AND token <> @Token)", session);
        call.Run("UPDATE sessions SET used = @Now, replaces = NULL WHERE token = @Token", new { call.Now, session.Token });
        call.Run("UPDATE users SET lastCall = @Now WHERE id = @User", new { call.Now, session.User });
    }
}
