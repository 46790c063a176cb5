namespace GamePlay.Panel;

/// <summary>Short texts, and the cover while the game waits for an answer from outside.</summary>
static class NoticeListener
{
    public static void Connect()
    {
        Notice.Said += static text => UITip.Show(text);
        SDKManager.WaitBegan += static seconds => UIWaiting.WaitTime(seconds, null);
        SDKManager.WaitEnded += static () => UIManager.Instance.ClosePanel<UIWaiting>();
    }
}
