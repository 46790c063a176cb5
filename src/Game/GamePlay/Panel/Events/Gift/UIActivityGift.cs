using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The gifts of an event: free, for a video, for something of the game, for money. Opened with their feature.</summary>
public class UIActivityGift : UIPanelBase
{
    static readonly Dictionary<EFunction, string> TittleDic = new() { [EFunction.DiceGift] = "UIBhqy5", [EFunction.PetLotteryGift] = "petEeventDesc6" };

    [Child] Text txtTime = null!, txt_tittle = null!;
    [Child] UILoopScrollLogic<UIActivityGiftItem> goScroll = null!;
    List<ActivityGift.Data> showList = [];
    EFunction funcType;

    public override string PrefabPath => "ActivityGift/UIActivityGift";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.ActivityGiftDataChanged] = _ => goScroll.Comp.RefreshCells() };

    public override void Awake() => StartLoopTimer(1, RefreshTime);

    public override void OnOpen(object[] args)
    {
        funcType = (EFunction)args[0];
        if (TittleDic.TryGetValue(funcType, out string? title)) Utils.SetLang(txt_tittle, title);
        goScroll.SetLoadCellFunc((item, index) => item.SetData(showList[index]));
        // What is sold out comes last. What is sold while the list is open keeps its place under the finger.
        showList = [.. ShopManager.GetActivityGifts(funcType).OrderBy(IsSoldOut).ThenBy(static gift => gift.Id)];
        goScroll.Comp.TotalCount = showList.Count;
        goScroll.Comp.RefreshCells();
        RefreshTime();

        static bool IsSoldOut(ActivityGift.Data gift) => ShopManager.Instance.GetActivityGiftBuyCount(gift.Id) >= gift.LimitCount;
    }

    public override void OnClose() { }

    /// <summary>The event to which these gifts belong.</summary>
    public static EFunction EventOf(EFunction gifts) => gifts switch { EFunction.DiceGift => EFunction.DiceGame, EFunction.PetLotteryGift => EFunction.PetLottery, _ => gifts };

    void RefreshTime()
    {
        EFunction activity = EventOf(funcType);
        LimitedTimeActivityManager activities = LimitedTimeActivityManager.Instance;
        txtTime.Content = activities.GetActivityOpenStatus(activity) ? Utils.FormatTime((int)(activities.GetFinishTime(activity) - Utils.GetTime())) : "--:--";
    }
}
