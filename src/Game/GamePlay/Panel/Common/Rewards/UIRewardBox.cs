using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Lists what the player may take, and gives it to him when he does.</summary>
public sealed class UIRewardBox : UIPanelBase
{
    public record struct OpenData
    {
        public string title;
        public string content;
        public List<MoneyData> rewardList;

        /// <summary>Hands the reward out.</summary>
        public Action? onYes;

        /// <summary>Only the button closes the box.</summary>
        public bool clickNoClose;
    }

    [Child] Text txtTitle = null!, txtContent = null!;
    [Child] UIItemGroupLogic<UICommonItem> goReward = null!;
    [Child] MButton btnClaim = null!, btnMask = null!;
    OpenData openData;

    public override string PrefabPath => "Common/UIRewardBox";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;

    public override void Awake()
    {
        BindClick(btnClaim, OnClaim);
        BindClick(btnMask, OnMask);
    }

    public override void OnOpen(object[] args)
    {
        openData = (OpenData)args[0];
        txtTitle.Content = openData.title;
        txtContent.Content = openData.content;
        UICommonItem.Show(goReward, openData.rewardList);
        AudioMgr.Instance.PlaySound("ui_tips");
    }

    /// <summary>Lets the lobby show what else it has to tell.</summary>
    public override void OnClose() => MessageCenter.Announce(MessageConst.ContinuePop);

    void OnClaim()
    {
        openData.onYes?.Invoke();
        CloseSelfPanel();
    }

    void OnMask()
    {
        if (openData.clickNoClose) return;
        AudioMgr.Instance.PlaySound("ui_close");
        CloseSelfPanel();
    }
}
