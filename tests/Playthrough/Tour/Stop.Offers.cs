using ConfigData;
using FrameWork;
using GamePlay;
using GamePlay.Manager;
using GamePlay.Panel;
using Task = System.Threading.Tasks.Task;

namespace Playthrough;

// Offers that come after something has happened.
sealed partial record Stop
{
    /// <summary>He has just reached a level: an outfit is offered, and he looks how it fits.</summary>
    static async Task TryOutfit(Visitor visitor)
    {
        MessageCenter.Announce(MessageConst.UIPlayerLvUp);
        if (!ActivityManager.Instance.IsDavuvazuriGiftOpen) return;
        await visitor.Open<UIDavuvazuriGift>("btnDavuvazuriGift");
        await visitor.Open<UISkinSelect>("btnDetail");
    }

    /// <summary>He has lost three battles: the ship brings a crate.</summary>
    static async Task LookAtCrate(Visitor visitor)
    {
        for (int battle = 0; battle < 3; battle++) MessageCenter.Announce(MessageConst.BattleGiveUp);
        await visitor.Open<UICombatSupplyBox>(RewardVideoManager.Instance.AnyIAP ? "btnCombatSupplyBoxB" : "btnCombatSupplyBoxA");
        await visitor.BackTo<UIMain>();
    }

    /// <summary>The supply comes with the first night after he may have it: he watches a video for his share.</summary>
    static async Task TakeSupplies(Visitor visitor)
    {
        if (!ActivityManager.Instance.IsOpen) ActivityManager.Instance.OnPassDays(1);
        await visitor.Open<UIWeaponSupply>("btnWeaponSupply");
        await visitor.Open<UICommonReward>("btnFree");
        await visitor.BackTo<UIMain>();
    }

    /// <summary>He has been here for some days: he chooses what is in the day's gift, and gets just that.</summary>
    static async Task ChooseGift(Visitor visitor)
    {
        ABConfig.customActivity.DaySinceInstall = 0;
        MessageCenter.Broadcast(MessageConst.NewFunctionUnlock, [new List<EFunction>()]);
        await visitor.Open<UIActivityGiftDiy>("btnCustomGift");
        await visitor.Open<UIActivityGiftPlusSelect>("UICommonItemPlus");
        await visitor.Tap("group_reward");
        await visitor.Tap("btn_finish");
        int gold = MoneyManager.Instance.GetMoneyNum(MoneyType.Gold), shown = ShopManager.GetActivityGifts(EFunction.CustomFund)[0].SelectPool1[0].y;
        await visitor.Open<UICommonReward>("btnFree");
        await visitor.Until(() => MoneyManager.Instance.GetMoneyNum(MoneyType.Gold) == gold + shown, "the gift held something else");
        await visitor.BackTo<UIMain>();
    }
}
