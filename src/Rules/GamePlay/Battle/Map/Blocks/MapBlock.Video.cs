namespace GamePlay.Battle;

// Blocks that open for a video, or for gems.
public abstract partial class MapBlock
{
    /// <summary>
    /// The player stands before a block that opens for a video. The battle waits for his answer: <see cref="Reward"/>,
    /// <see cref="OpenForGems"/> or <see cref="Refuse"/>.
    /// </summary>
    public static event Action<MapBlock>? VideoAsked;

    /// <summary>Opens the block for gems. False when the player has too few.</summary>
    public bool OpenForGems(Action onOpened) => MoneyManager.Pay(PriceInGems, Utils.GetLanguage("BattleDoor"), ItemTransactionPlacement.unlock_door, () =>
    {
        Reward();
        onOpened();
    });

    /// <summary>Notes that the player wants no video. He isn't asked again before he has left and come back.</summary>
    public void Refuse() => IsUnlockStop = true;

    /// <summary>What the block costs instead of a video; null for a door that is open by now, or has gone with its battle.</summary>
    MoneyData? PriceInGems() => this.Exists() && !IsUnlock ? new(MoneyType.Gem, ABConfig.gemUnlockDoor.GemCount) : null;

    void AskForVideo()
    {
        if (SDKManager.CheckSkipAd(AdType.RewardVideo))
        {
            Reward();
            TaskManager.Instance.DoneTaskType(ETaskType.WatchVideo, 1);
            SDKManager.CustomerEvent("rv_click_free", new() { ["max_level"] = ChapterManager.Instance.ChapterId, ["rv_type"] = "UnlockDoor" });
            return;
        }
        VideoAsked?.Invoke(this);
    }

    /// <summary>Opens the block for a player who has done what it asks for.</summary>
    public void Reward()
    {
        UnlockFinish();
        AudioMgr.Instance.PlaySound("ui_reward");
        Notice.Say(Utils.GetLanguage("UIFacilityDetail4"));
    }
}
