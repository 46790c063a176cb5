using Quelto.Norvek.Storage;

/// <summary>What is behind the player: the tutorials, and how much he has played.</summary>
[StorageObject("SaveGuideData", false, false)]
public sealed class GuideData : SaveBaseData<GuideData>, IHasStamps
{
    public List<GuideConst.GuideId> finishGuideList = [];

    /// <summary>
    /// Grows with all that the player does, by one with a gift from support, and with nothing else. Only <see cref="GameSaveManager"/> writes it.
    /// </summary>
    public long played;

    /// <summary>How often the player has chosen this game although another one was there: he means it, however far that one has come.</summary>
    public int choices;

    /// <summary>The account in which this game began; null as long as it is still there.</summary>
    public string? firstAccount;

    /// <summary>When the player has last done anything in it. 0 where an older release has written it.</summary>
    public long playedAt;

    public void SetBackStamps(DateTime now, long seconds) => playedAt = Math.Min(playedAt, seconds);
}
