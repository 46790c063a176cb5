namespace Quelto.Norvek;

/// <summary>On which platform and with which version a user last played. Times are Unix seconds of the last change.</summary>
public class UserClientAttributes
{
    public string? UserId { get; set; }
    public ClientAttributes? Attributes { get; set; }
}

public class ClientAttributes
{
    public ClientPlatform? Platform { get; set; }
    public ClientVersion? Version { get; set; }
}

public class ClientPlatform
{
    public string? Platform { get; set; }
    public int UpdatedUnix { get; set; }
}

public class ClientVersion
{
    public string? Version { get; set; }
    public int UpdatedUnix { get; set; }
}

public class UserLastActiveTime
{
    public string? UserId { get; set; }
    public int LastActiveTimeUnix { get; set; }
}
