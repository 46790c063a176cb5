namespace GamePlay.Panel;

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
