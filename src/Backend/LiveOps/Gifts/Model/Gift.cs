namespace Quelto.Norvek.Gifts.Client.Models;

/// <summary>Where a gift comes from: support has sent it, or the player has bought it in the web store.</summary>
public enum GiftType { Support, WebStore }

/// <summary>Something that waits at the backend until the player takes it.</summary>
public class Gift
{
    public string Id { get; set; } = "";

    /// <summary>How many of what. The backend doesn't vouch for the numbers.</summary>
    public Dictionary<string, int> Items { get; set; } = [];
    public string Message { get; set; } = "";
    public int SentAtUnixSecs { get; set; }
    public int ClaimedAtUnixSecs { get; set; }
    public GiftType Type { get; set; }

    /// <summary>What the player has bought in the web store; null when he didn't buy it.</summary>
    public string? BundleSku { get; set; }
}

/// <summary>A gift to send, for testers.</summary>
public class GiftContent
{
    public Dictionary<string, int> Items { get; set; } = [];
    public string? Message { get; set; }
}

/// <summary>Something that can be in a gift, as it stands in the backend's list.</summary>
public class RewardItem
{
    public string? Identifier { get; set; }
    public string? Description { get; set; }
}
