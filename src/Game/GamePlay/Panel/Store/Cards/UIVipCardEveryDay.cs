using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The card that everybody has: a gift every day.</summary>
public sealed class UIVipCardEveryDay : UIItemBase
{
    const EPrivilegeCardType Type = EPrivilegeCardType.EveryDay;
    const int Behind = 1000;

    [Child] Text txtExpireTime = null!, txtName = null!, txtBtnContent = null!;
    [Child] SceneObject goExpire = null!;
    [Child] UIItemGroupLogic<UICommonItem> everyDayItems = null!;
    [Child] MButton btnGet = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.CardChange] = _ => Init() };

    public override void Awake()
    {
        BindClick(btnGet, () =>
        {
            UICardReward.Claim(Type, ItemTransactionPlacement.vip_daily_reward);
            Init();
        });
    }

    public void Init()
    {
        bool canClaim = PurchaseManager.Instance.CheckPrivilegeCardEveryDayReward(Type);
        VipCard.Data card = VipCard.Get(Type)!;
        txtName.Content = Utils.GetLanguage(card.Name!);
        // Behind the others once there is nothing left to take.
        ItemObj!.SiblingIndex = canClaim ? card.Sort : card.Sort + Behind;
        goExpire.SetActive(!canClaim);
        UICardReward.ShowClaim(btnGet, txtBtnContent, canClaim);
        UICommonItem.Show(everyDayItems, PurchaseManager.GetVipCardEveryDayReward(Type));
    }

    public override void Update(float elapseSeconds)
    {
        if (goExpire.IsOn) txtExpireTime.Content = GetRemainingTimeFormatted();
    }

    /// <summary>The time until the next day begins.</summary>
    public static string GetRemainingTimeFormatted()
    {
        DateTime now = Utils.GetTimeNow();
        return $@"{now.Date.AddDays(1) - now:hh\:mm\:ss}";
    }
}
