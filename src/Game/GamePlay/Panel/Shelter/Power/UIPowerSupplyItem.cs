using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Free power that comes at some hour, or waits since then.</summary>
public sealed class UIPowerSupplyItem : UIItemBase
{
    [Child] Text txtName = null!, txtCount = null!, txtTime = null!;
    [Child] SceneObject goMask = null!;
    [Child] MButton btnClaim = null!;
    long time;
    bool canGet;

    static PowerManager Power => PowerManager.Instance;

    public override void Awake()
    {
        BindClick(btnClaim, OnClickClaim);
        StartLoopTimer(1, Tick);
    }

    /// <param name="time">Since when the supply waits, or when it comes.</param>
    /// <param name="canGet">The supply waits, and can be claimed.</param>
    public void SetData(long time, bool canGet)
    {
        (this.time, this.canGet) = (time, canGet);
        if (canGet) Utils.SetLang(txtName, "UIPowerExchangeS3", $"{Slot(time)}");
        else Utils.SetLang(txtName, "UIPowerExchangeNext");
        txtCount.Content = $"x{Constants.POWER_SUPPLY_GET}";
        goMask.SetActive(!canGet);
        ShowTime();
    }

    /// <summary>Which of the day's supplies it is, from 1.</summary>
    static int Slot(long time)
    {
        int[] hours = Constants.POWER_SUPPLY_HOURS;
        int hour = Utils.ToLocalTime(time).Hour, slot = Array.FindLastIndex(hours, start => start <= hour);
        return slot < 0 ? hours.Length : slot + 1;
    }

    /// <summary>When the time is up the supply comes, or goes.</summary>
    void Tick()
    {
        if (activeSelf && ShowTime() < 1) Power.CheckSupply();
    }

    long ShowTime()
    {
        long left = time + (canGet ? TimeSpan.SecondsPerDay * Constants.POWER_SUPPLY_REMOVE_DAYS : 0) - Utils.GetTime();
        txtTime.Content = Utils.FormatLanguage(canGet ? "UIPowerExchangeS4" : "UIPowerExchangeS5", Utils.FormatTime((int)Math.Max(left, 0)));
        return left;
    }

    void OnClickClaim()
    {
        if (canGet) Power.SupplyClaim(time);
    }
}
