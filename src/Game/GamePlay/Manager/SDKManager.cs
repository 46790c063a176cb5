namespace GamePlay.Manager;

/// <summary>The game's side of the publisher's SDK.</summary>
public static class SDKManager
{
    /// <summary>Whole calendar days since the first start.</summary>
    public static int DaySinceInstall => 0;
}
