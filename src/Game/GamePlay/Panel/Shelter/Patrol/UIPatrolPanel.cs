using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The patrol: what it has gathered since the last claim, and quick rounds for power.</summary>
public sealed partial class UIPatrolPanel : UIPanelBase
{
    [Child("UITop")] UITop goTop = null!;
    [Child] Text txtHourTitle = null!, txtTime = null!, txtLevel = null!;
    [Child] UIItemGroupLogic<UICommonItem> groupReward = null!;
    [Child] SceneObject heroPlain = null!, heroCard = null!;
    [Child] MButton btnClaim = null!, btnSkinSwitch = null!;
    bool supremeOpen;

    public override string PrefabPath => "Patrol/UIPatrolPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.CardChange] = OnCardChange,
        [MessageConst.PatrolGetRewardClaim] = ShowTime,
        [MessageConst.PatrolGetRewardQuick] = OnQuickPatrol,
        [MessageConst.MoneyChanged] = OnCountChanged,
        [MessageConst.PowerExchangeChanged] = OnCountChanged,
    };

    static PowerManager Power => PowerManager.Instance;

    /// <summary>The chapter in which the hero patrols.</summary>
    static ChapterTemplate.Data Chapter => PowerManager.GetChapterProperty(ChapterManager.Instance.FinishedChapters)!;

    public override void Awake()
    {
        BindClick(btnSkinSwitch, () => UseCardLook(!Power.PatrolUseCardSkin));
        BindClick(btnClaim, OnClickClaim);
        FindQuickParts();
        StartLoopTimer(1, () => ShowTime(MessageCenter.NoArgs));
    }

    public override void OnOpen(object[] args)
    {
        goTop.Init([MoneyType.Power]);
        AccountManager account = AccountManager.Instance;
        Dress(heroPlain, account.SkinDressed, account.IsHalloweenSkinUsed(account.SkinDressed));
        Dress(heroCard, CardSuit, false);
        supremeOpen = PurchaseManager.Instance.CheckSupremeOpen();
        UseCardLook(supremeOpen && Power.PatrolUseCardSkin);
        RefreshAll();
    }

    public override void OnClose() { }

    void RefreshAll()
    {
        Utils.SetLang(txtHourTitle, "UIPatrol1", Text(Power.GetPatrolMaxHours()));
        Utils.SetLang(txtLevel, "UIPatrolPanel1", Text(ChapterManager.Instance.FinishedChapters));
        btnSkinSwitch.Owner.SetActive(supremeOpen);
        UICommonItem.Show(groupReward, PowerManager.GetHourReward(Chapter));
        ShowTime(MessageCenter.NoArgs);
        ShowQuickCount();
        curRatioIndex = 0;
        ShowRatio();
    }

    void ShowTime(object[] args)
    {
        int seconds = Power.GetPatrolSeconds();
        string time = Utils.FormatTime(seconds);
        if (seconds == Power.GetPatrolMaxSeconds()) time += Utils.GetLanguage("UIPatrol10");
        txtTime.Content = Utils.FormatLanguage("UIPatrol2", time);
        btnClaim.UpdateGray(Power.GetPatrolHours() == 0);
    }

    void OnClickClaim()
    {
        if (Power.GetPatrolHours() > 0)
        {
            Power.PatrolGetClaimReward();
            return;
        }
        AudioMgr.Instance.PlaySound("ui_error");
        UITip.Show(Utils.GetLanguage("UIPatrol7"));
    }

    /// <summary>A new card shows its look at once.</summary>
    void OnCardChange(object[] args)
    {
        bool isOpen = PurchaseManager.Instance.CheckSupremeOpen();
        if (isOpen != supremeOpen) UseCardLook(isOpen);
        supremeOpen = isOpen;
        RefreshAll();
    }

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
