using System.Globalization;
using ConfigData;
using Engine.Templates;
using Engine.Tweens;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>How much the player has of one currency, and what it is when he presses it; of power also when the next comes.</summary>
public sealed class UITopMoneyItem : UIItemBase
{
    const float StartDelay = 0.05f, CountTime = 0.5f;

    /// <summary>Seconds until icons that fly here have arrived.</summary>
    const float FlyTime = 1.3f;

    [Child] UIImageItem imgMoney = null!;
    [Child] Text txtMoney = null!;
    [Child] Text? txtTime = null;
    [Child] SceneObject? goRed = null, transAttachment = null, go_att = null;
    [Child] MButton? btnClick = null;
    bool inMain;
    int lastCount, shownCount;
    Timer? timer, countdown;

    public MoneyType Type { get; private set; }

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.MoneyChanged] = RefreshMoney,
        [MessageConst.RefreshTopPower] = RefreshPower,
        [MessageConst.CardChange] = RefreshPower,
        [MessageConst.ChangeLanguage] = _ => Show(shownCount),
    };

    static PowerManager Power => PowerManager.Instance;

    /// <param name="moneyType">The currency.</param>
    /// <param name="inMain">In the lobby the cell of power does more than count.</param>
    public void SetMoneyType(int moneyType, bool inMain = false)
    {
        (Type, this.inMain) = ((MoneyType)moneyType, inMain);
        StopCounting();
        lastCount = MoneyManager.Instance.GetMoneyNum(moneyType);
        imgMoney.SetImage(MoneyConfig.Get(moneyType)!.Icon, false);
        Show(lastCount);
        for (int i = (transAttachment?.Children.Count ?? 0) - 1; i >= 0; i--)
            if (transAttachment!.Children[i] != go_att) transAttachment.Children[i].Destroy();
        goRed?.SetActive(false);
        if (btnClick != null) btnClick.Clicked = () => UIMoneyInfo.Show(moneyType);
        if (Type == MoneyType.Power && inMain) PrepareLobbyPower();
        RefreshTime();
    }

    /// <summary>Where icons should fly.</summary>
    public UIRect GetFlyToRect() => imgMoney.RectTrans;

    /// <summary>Counts when what flies here has arrived, not at once.</summary>
    public void RefreshByFly()
    {
        lastCount = MoneyManager.Instance.GetMoneyNum(Type);
        StopCounting();
        timer = StartSingleTimer(FlyTime, Count);
    }

    /// <summary>Stops counting: another view may follow on the same object.</summary>
    public override void FocusOff() => StopCounting();

    void PrepareLobbyPower()
    {
        if (goRed != null) BindRed(EFunction.Power, goRed);
        bool isOverflowing = Power.GetOverflowCount() >= Constants.POWER_OVERFLOW_CAN_CLAIM;
        if (btnClick != null) btnClick.Clicked = isOverflowing ? ClaimOverflow : () => OpenPanel<UIPowerExchange>();
        if (!isOverflowing) return;
        if (go_att != null) Copier.Copy(go_att, transAttachment!).SetActive(true);
    }

    void ClaimOverflow() => OpenPanel<UIRewardBox>(new UIRewardBox.OpenData
    {
        title = Utils.GetLanguage("UIPowerOverflow1"),
        content = Utils.GetLanguage("UIPowerOverflow2"),
        rewardList = [new(MoneyType.Power, Power.GetOverflowCount())],
        onYes = Power.ClaimPowerOverflow,
    });

    void RefreshPower(object[] args)
    {
        if (Type == MoneyType.Power) SetMoneyType((int)Type, inMain);
    }

    /// <summary>Many payments may come in one frame: the cell counts once, to the last of them.</summary>
    void RefreshMoney(object[] args)
    {
        if (Type == MoneyType.None || MoneyManager.Instance.GetMoneyNum(Type) is var count && count == lastCount) return;
        lastCount = count;
        StopTimer(timer);
        timer = StartSingleTimer(StartDelay, Count);
        RefreshTime();
    }

    void Count()
    {
        timer = null;
        Tween.Kill(txtMoney);
        Tween.Count(txtMoney, shownCount, lastCount, CountTime, Show);
    }

    void Show(int count)
    {
        shownCount = count;
        string number = FrameUtils.FormatHeld(count);
        txtMoney.Content = Type == MoneyType.Power ? $"{number}/{Power.GetPowerAutoMax()}" : number;
    }

    void StopCounting()
    {
        StopTimer(timer);
        timer = null;
        Tween.Kill(txtMoney);
    }

    void RefreshTime()
    {
        if (txtTime == null) return;
        StopTimer(countdown);
        bool isShown = Type == MoneyType.Power && lastCount < Power.GetPowerAutoMax();
        txtTime.Owner.SetActive(isShown);
        if (!isShown) return;
        countdown = StartLoopTimer(1, ShowTime);
        ShowTime();
    }

    /// <summary>Shows the time until the next power, which starts the next countdown when it comes.</summary>
    void ShowTime()
    {
        long left = Power.LastAutoAddTime + Constants.POWER_AUTO_ADD_TIME - Utils.GetTime();
        if (left >= 0)
        {
            txtTime!.Content = string.Create(CultureInfo.InvariantCulture, $"{left / 60 % 60:D2}:{left % 60:D2}");
            return;
        }
        StopTimer(countdown);
        Power.PowerCalc();
    }
}
