namespace GamePlay.Panel;

/// <summary>The missions for weapon mods, which change each Monday.</summary>
public sealed class UIMainModTaskBtn : UIMainTimedBtn
{
    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.NextModTaskGroup] = OnNextModTaskGroup };

    protected override long? GetSeconds()
    {
        DateTime now = Utils.GetTimeNow();
        return activeSelf ? Utils.ToSeconds(Utils.NextTime(now, (int)DayOfWeek.Monday, 0, 0)) - Utils.ToSeconds(now) : null;
    }

    void OnNextModTaskGroup(object[] args) => Refresh();
}
