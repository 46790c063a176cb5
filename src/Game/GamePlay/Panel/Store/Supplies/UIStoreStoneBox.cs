using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A box of stones: one draw, ten draws, or one for a video. Every so often a draw comes from a better pool.</summary>
public sealed class UIStoreStoneBox : UIItemBase
{
    const int Many = 10;

    UIPriceItem btnMainOne = null!, btnMainTen = null!;
    SceneObject btnMainVideo = null!, goRedOne = null!, goRedTen = null!;
    Text txtMainVideo = null!, txtMustDesc = null!;
    StoneStore.Data mainData = null!;
    ERewardVideoType rewardVideoType;

    static MoneyManager Money => MoneyManager.Instance;
    static ShopManager Shop => ShopManager.Instance;

    public override void Awake()
    {
        btnMainOne = BindItem<UIPriceItem>("btnMainOne")!;
        btnMainTen = BindItem<UIPriceItem>("btnMainTen")!;
        btnMainVideo = MComponent.GetObj<SceneObject>("btnMainVideo")!;
        txtMainVideo = MComponent.GetComp<Text>("txtMainVideo")!;
        txtMustDesc = MComponent.GetComp<Text>("txtMustDesc")!;
        goRedOne = MComponent.GetObj<SceneObject>("goRedOne")!;
        goRedTen = MComponent.GetObj<SceneObject>("goRedTen")!;
        MComponent.GetComp<MButton>("btnMainOne", () => Draw(1, mainData.OnePrice));
        MComponent.GetComp<MButton>("btnMainTen", () => Draw(Many, mainData.TenPrice));
        MComponent.GetComp<MButton>("btnMainVideo", () => SDKManager.ShowRewardVideo(OnVideo, rewardVideoType));
        MComponent.GetComp<MButton>("btnMainDetail", () => OpenPanel<UIGachaStoneInfo>(mainData.Id));
    }

    public void SetMainData(StoneStore.Data mainData, ERewardVideoType type)
    {
        (this.mainData, rewardVideoType) = (mainData, type);
        Refresh();
    }

    public override void Refresh()
    {
        int tickets = Money.GetMoneyNum(mainData.ExchangeId), videos = mainData.AdCount - Shop.GetStoreStoneVideoCount(mainData.Id);
        ShowPrice(btnMainOne, goRedOne, tickets, 1, mainData.OnePrice);
        ShowPrice(btnMainTen, goRedTen, tickets, Many, mainData.TenPrice);
        btnMainVideo.SetActive(videos > 0);
        txtMainVideo.Content = mainData.AdCount == 1 ? Utils.GetLanguage("UILuckSpin4") : $"{videos}/{mainData.AdCount}";
        if (videos > 0) SDKManager.PreLoadVideoReward(rewardVideoType);
        Utils.SetLang(txtMustDesc, mainData.MustDesc!, (mainData.MustNum - Shop.GetStoreStoneGetCount(mainData.Id)).ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>One draw: a quality by its weight, then any stone of it. -1 when there is none.</summary>
    public static int GetStoneStoreReward(StoneStore.Data row, bool must)
    {
        (EQuality[] qualities, int[] weights) = must ? (row.MustQualities, row.MustWeights) : (row.Qualities, row.Weights);
        List<WeightedItem<List<int>>> pools = [];
        for (int i = 0; i < qualities.Length; i++)
            if (weights[i] > 0 && StoneManager.GetStoneStorePoolByQuality(qualities[i]) is { Count: > 0 } pool) pools.Add(new(pool, weights[i]));
        if (pools.Count == 0)
        {
            DLog.LogError($"抽取宝石失败 没有可以抽取的品质 是否必得[{must}] [{row}]");
            return -1;
        }
        List<int> stones = RandomUtils.WeightedRandom(pools);
        return stones[Dice.Play.Int(0, stones.Count)];
    }

    /// <summary>Draws and gives; the price has been paid.</summary>
    public void Buy(StoneStore.Data row, int count)
    {
        OrderedDictionary<int, int> drawn = [];
        for (int i = 0; i < count; i++)
        {
            Shop.AddStoneGetCount(row.Id);
            bool must = Shop.GetStoreStoneGetCount(row.Id) >= row.MustNum;
            int id = GetStoneStoreReward(row, must);
            if (id > 0) drawn[id] = drawn.GetValueOrDefault(id) + 1;
            if (must) Shop.ResetStoneGetCount(row.Id);
        }
        Money.Grant(new() { stoneList = [.. drawn.Select(static one => new StoneData(one.Key, one.Value) { isNew = false })] }, ItemTransactionPlacement.stone_store);
        Refresh();
    }

    /// <summary>Tickets pay for all draws or for none.</summary>
    void Draw(int count, int price)
    {
        if (Money.GetMoneyNum(mainData.ExchangeId) >= count) PayAndDraw(mainData.ExchangeId, count, count);
        else UIToggleBox.Spend(mainData.MoneyID, price, () => PayAndDraw(mainData.MoneyID, price, count));
    }

    void PayAndDraw(int moneyId, int price, int count)
    {
        Money.CostMoney(moneyId, price, ItemTransactionPlacement.stone_store);
        Buy(mainData, count);
    }

    void OnVideo(bool isWatched)
    {
        if (!isWatched || Shop.GetStoreStoneVideoCount(mainData.Id) >= mainData.AdCount) return;
        Shop.AddStoreStoneVideoCount(mainData.Id);
        Buy(mainData, 1);
    }

    void ShowPrice(UIPriceItem button, SceneObject goRed, int tickets, int count, int price)
    {
        bool hasTickets = tickets >= count;
        goRed.SetActive(hasTickets);
        if (hasTickets) button.Show(mainData.ExchangeId, $"{tickets}/{count}");
        else button.Show(mainData.MoneyID, price);
    }
}
