using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A box from which the player draws: for tickets, for money, or once in a while for a video.</summary>
public abstract class UIStoreBox : UIItemBase
{
    /// <summary>What a number of draws costs: as many tickets or, without them, money. No money means tickets alone.</summary>
    protected readonly record struct Price(int Count, int TicketId, int MoneyId, int MoneyNum);

    [Child("btnMainTen")] UIPriceItem priceTen = null!;
    [Child("btnMainOne")] UIPriceItem priceOne = null!;
    [Child] SceneObject goNextVideo = null!, goRedOne = null!, goRedTen = null!;
    [Child] Text txtMainVideo = null!, txt_remainNum = null!;

    [Child] protected Text txtMustDesc { get; private set; } = null!;
    [Child] MButton btnMainOne = null!, btnMainTen = null!, btnMainDetail = null!, btnMainVideo = null!;

    protected static MoneyManager Money => MoneyManager.Instance;
    protected static ShopManager Shop => ShopManager.Instance;

    protected abstract Price One { get; }
    protected abstract Price? Many { get; }
    protected abstract ERewardVideoType VideoType { get; }
    protected abstract int VideoLimit { get; }
    protected abstract int VideoCount { get; }
    protected abstract ItemTransactionPlacement Placement { get; }

    /// <summary>The text with the box's name. Two of a kind stand side by side, at different prices.</summary>
    protected abstract string Name { get; }

    /// <summary>The number under which the odds are listed.</summary>
    protected abstract int OddsType { get; }

    public override void Awake()
    {
        BindClick(btnMainOne, () => Draw(One));
        BindClick(btnMainTen, () => Draw(Many!.Value));
        BindClick(btnMainVideo, () => SDKManager.ShowRewardVideo(OnVideo, VideoType));
        BindClick(btnMainDetail, () => OpenPanel<UIGachaStoneInfo>(OddsType));
    }

    public override void Refresh()
    {
        Show(priceOne, goRedOne, One);
        priceTen.SetActive(Many != null);
        goRedTen.SetActive(false);
        if (Many is { } many) Show(priceTen, goRedTen, many);
        int videos = VideoLimit - VideoCount;
        btnMainVideo.Owner.SetActive(videos > 0);
        goNextVideo.SetActive(VideoLimit > 0 && videos <= 0);
        txtMainVideo.Content = VideoLimit == 1 ? Utils.GetLanguage("UILuckSpin4") : $"{videos}/{VideoLimit}";
        if (videos > 0) SDKManager.PreLoadVideoReward(VideoType);
    }

    /// <summary>The time until there is a free draw again.</summary>
    public override void Update(float elapseSeconds)
    {
        if (goNextVideo.IsOn) txt_remainNum.Content = UIVipCardEveryDay.GetRemainingTimeFormatted();
    }

    /// <summary>Draws and gives; the price has been paid.</summary>
    protected abstract void Buy(int count);

    protected abstract void CountVideo();

    static void Show(UIPriceItem button, SceneObject goRed, Price price)
    {
        int tickets = Money.GetMoneyNum(price.TicketId);
        bool hasTickets = tickets >= price.Count;
        goRed.SetActive(hasTickets);
        button.ShowTimes(price.Count);
        if (hasTickets || price.MoneyId == 0) button.Show(price.TicketId, $"{tickets}/{price.Count}");
        else button.Show(price.MoneyId, price.MoneyNum);
    }

    /// <summary>Tickets pay for all draws or for none.</summary>
    void Draw(Price price)
    {
        if (Pay(price.TicketId, price.Count) || price.MoneyId != 0 && Pay(price.MoneyId, price.MoneyNum)) return;
        UITip.NoEnoughMoney(price.MoneyId == 0 ? price.TicketId : price.MoneyId, true);

        bool Pay(int moneyId, int num) => MoneyManager.Pay(() => new(moneyId, num), $"{Utils.GetLanguage(Name)} x{price.Count}", Placement, () => Buy(price.Count));
    }

    void OnVideo(bool isWatched)
    {
        if (!isWatched || VideoCount >= VideoLimit) return;
        CountVideo();
        Buy(1);
    }
}
