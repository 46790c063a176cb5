namespace GamePlay.Panel;

/// <summary>A feature that ends: its button counts down the time that is left.</summary>
public abstract class UIMainTimedBtn : UIMainBtn
{
    CountDownTimer? timer;
    int use;

    public override void Refresh()
    {
        base.Refresh();
        if (timer?.ReIdx == use) timer.Destroy();
        timer = null;
        if (GetSeconds() is not { } left) return;
        int seconds = (int)left;
        RefreshTimeTxt(seconds);
        timer = StartCountDownTimer(seconds, RefreshTimeTxt);
        use = timer?.ReIdx ?? 0;
    }

    public void RefreshTimeTxt(int seconds) => txtBtn1.Content = Utils.RefreshTimeTxt(seconds);

    /// <summary>The time that is left; null when none is shown. Also shows and hides the text where that matters.</summary>
    protected abstract long? GetSeconds();
}

/// <summary>The gift with a skin.</summary>
public sealed class UIDavuvazuriGiftBtn : UIMainTimedBtn
{
    protected override long? GetSeconds() => activeSelf ? ActivityManager.Instance.DavuvazuriGiftEndTime - Utils.GetTime() : null;
}

/// <summary>A box of supplies after a lost battle.</summary>
public sealed class UIMainCombatSupplyBoxBtn : UIMainTimedBtn
{
    protected override long? GetSeconds()
    {
        bool isOpen = ActivityManager.Instance.IsCombatSupplyBoxOpen(FuncType);
        txtBtn1.Owner.SetActive(isOpen);
        return isOpen ? ActivityManager.Instance.GetCombatSupplyBoxEndTime(FuncType) - Utils.GetTime() : null;
    }
}

/// <summary>An activity that comes for some days.</summary>
public sealed class UIMainLimitedTimeActivityBtn : UIMainTimedBtn
{
    protected override long? GetSeconds()
    {
        bool isOpen = LimitedTimeActivityManager.Instance.GetActivityOpenStatus(FuncType);
        txtBtn1.Owner.SetActive(isOpen);
        return isOpen ? LimitedTimeActivityManager.Instance.GetFinishTime(FuncType) - Utils.GetTime() : null;
    }
}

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
