using ConfigData;

namespace GamePlay.Panel;

/// <summary>The festival of the season. While it is locked the player learns when it opens for him.</summary>
public sealed class UIMainFestivalActivityBtn : UIMainTimedBtn
{
    public override void OnClickItem()
    {
        if (unlockMgr.IsUnlock(FuncType))
        {
            base.OnClickItem();
            return;
        }
        if (FestivalActivityManager.Instance.Current is not { } festival || FunctionUnlock.Get(FuncType) is not { ParamArgs1: [var level, ..] }) return;
        AudioMgr.Instance.PlaySound("ui_error");
        UITip.Show(Utils.FormatLanguage("HalloweenEvent12", level, ExcelUtils.GetLang(festival.Name!)));
    }

    protected override long? GetSeconds()
    {
        bool isOn = FestivalActivityManager.Instance.Current != null;
        txtBtn1.Owner.SetActive(isOn && go_unlock?.IsActive != false);
        return isOn ? FestivalActivityManager.Instance.RemainSeconds : null;
    }
}
