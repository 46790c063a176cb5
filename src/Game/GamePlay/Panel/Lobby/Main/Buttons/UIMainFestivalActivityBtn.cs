namespace GamePlay.Panel;

/// <summary>The festival of the season. While it is locked the player learns when it opens for him.</summary>
public sealed class UIMainFestivalActivityBtn : UIMainTimedBtn
{
    [Child] UIImageItem imgFunc = null!;

    public override void Refresh()
    {
        imgFunc.SetImage(ConfigData.FunctionUnlock.Get(FuncType)!.UnlockIcon, false);
        base.Refresh();
    }

    public override void OnClickItem()
    {
        if (GameUISwitch.IsFestivalUnlock()) base.OnClickItem();
        else AudioMgr.Instance.PlaySound("ui_error");
    }

    protected override long? GetSeconds()
    {
        bool isOn = FestivalActivityManager.Instance.Current != null;
        // Without a lock in its template the button is never locked.
        txtBtn1.Owner.SetActive(isOn && go_unlock?.IsActive != false);
        return isOn ? FestivalActivityManager.Instance.RemainSeconds : null;
    }
}
