namespace GamePlay.Panel;

/// <summary>The missions for weapon mods, which change each week.</summary>
public sealed class UIMainModTaskBtn : UIMainTimedBtn
{
    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.NextModTaskGroup] = OnNextModTaskGroup };

    /// <summary>Who has all mods waits for nothing.</summary>
    protected override long? GetSeconds()
    {
        bool isWaiting = activeSelf && !ModTaskManager.IsGroupDone();
        txtBtn1.Owner.SetActive(isWaiting);
        DateTime now = Utils.GetTimeNow();
        return isWaiting ? Utils.ToSeconds(Utils.GetNextWeek(now)) - Utils.ToSeconds(now) : null;
    }

    void OnNextModTaskGroup(object[] args) => Refresh();
}
