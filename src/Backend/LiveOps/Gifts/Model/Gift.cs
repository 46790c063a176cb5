namespace Quelto.Norvek.Gifts.Client.Models;

public enum GiftType { Support, WebStore }

/// <summary>Something that waits for the player at the backend.</summary>
public class Gift
{
    public string Id { get; set; } = "";

    /// <summary>How many of what. The backend doesn't vouch for the numbers.</summary>
    public Dictionary<string, int> Items { get; set; } = [];
    public string Message { get; set; } = "";
    public int SentAtUnixSecs { get; set; }
    public int ClaimedAtUnixSecs { get; set; }
    public GiftType Type { get; set; }

    /// <summary>Null when it wasn't bought.</summary>
    public string? BundleSku { get; set; }
}

/// <summary>A gift to send, for testers.</summary>
public class GiftContent
{
    public Dictionary<string, int> Items { get; set; } = [];
    public string? Message { get; set; }
}

/// <summary>Something that can be given, as the backend knows it.</summary>
public class RewardItem
{
    public string? Identifier { get; set; }
    public string? Description { get; set; }
}
