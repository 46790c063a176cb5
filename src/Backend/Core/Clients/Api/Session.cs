namespace Quelto.Norvek;

/// <summary>A player's session at the backend. Both tokens are secrets.</summary>
public class Session
{
    public string? Token { get; set; }

    /// <summary>Gets a new session when the token is no longer good.</summary>
    public string? RefreshToken { get; set; }
    public string? UserId { get; set; }
}

public class EchoResponse
{
    /// <summary>The addresses from which the backend was called.</summary>
    public List<string>? Ips { get; set; }
}

public class ServerTime
{
    public int EpochSeconds { get; set; }
}
