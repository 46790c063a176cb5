using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>How long a room is still being built, and two ways to wait less: gems for all of it, a video for half.</summary>
public sealed class UIShelterInfoWaitTime : UIItemBase
{
    /// <summary>The part of the waiting time that gems take away: with more than all the works are over at once, whatever the clock does.</summary>
    const float WholeTime = 2;
    const float HalfTime = 0.5f;

    [Child] Text txtWaitTime = null!, txtCostGem = null!, txtAd = null!;
    [Child] MButton btnUseGem = null!, btnAd = null!;
    CountDownTimer? timer;
    Vector2 besideVideo;
    int id;

    static ShelterManager Manager => ShelterManager.Instance;

    public override void Awake()
    {
        besideVideo = btnUseGem.Rect.AnchoredPosition;
        BindClick(btnAd, OnClickAd);
        BindClick(btnUseGem, OnClickUseGem);
    }

    public void SetData(int id)
    {
        this.id = id;
        timer?.Destroy();
        int seconds = Manager.GetShelterUpgradeRemainTime(id);
        Show(seconds);
        timer = StartCountDownTimer(seconds, RefreshTime);
        btnUseGem.Rect.AnchoredPosition = btnAd.Owner.IsOn ? besideVideo : Vector2.Zero;
        if (!btnAd.Owner.IsOn) return;
        SDKManager.PreLoadVideoReward(ERewardVideoType.ShelterUpgrade);
        txtAd.Content = ExcelUtils.Figure($"−{Constants.SHELTER_REDUCE_WAIT_TIME_DELTA * 100:0}%");
    }

    void RefreshTime(int seconds)
    {
        Show(seconds);
        if (seconds > 0) return;
        timer = null;
        ClosePanel<UIShelterInfo>();
    }

    void Show(int seconds)
    {
        txtWaitTime.Content = Utils.FormatTime(Math.Max(seconds, 0));
        txtCostGem.Content = SecondMoneyValue.GemValue(seconds).ToString(CultureInfo.InvariantCulture);
        btnAd.Owner.SetActive(seconds >= Constants.SHELTER_REDUCE_WAIT_TIME_LIMIT && !Manager.IsShelterUpgradeWatchAd(id));
    }

    /// <summary>Ends the works for gems. Time goes on while the player is asked: it costs what is left, and nothing when they have ended.</summary>
    void OnClickUseGem()
    {
        int room = id;
        if (!MoneyManager.Pay(() => IsBuilding(room) ? new(MoneyType.Gem, SecondMoneyValue.GemValue(Manager.GetShelterUpgradeRemainTime(room))) : null,
            Utils.GetLanguage(ConfigData.Shelter.Get(room)!.Name!), ItemTransactionPlacement.shelter, () => Finish(room))) UITip.NoEnoughMoney((int)MoneyType.Gem, true);
    }

    void Finish(int room)
    {
        Manager.ReduceShelterUpgradeTime(room, WholeTime);
        MessageCenter.Broadcast(MessageConst.ShelterUpgradeTimeFinish, room);
        ClosePanel<UIShelterInfo>();
    }

    /// <summary>The works may have ended while the video ran.</summary>
    void OnClickAd()
    {
        int room = id;
        SDKManager.ShowRewardVideo(isWatched =>
        {
            if (isWatched && IsBuilding(room)) Manager.ReduceShelterUpgradeTime(room, HalfTime);
        }, ERewardVideoType.ShelterUpgrade);
    }

    static bool IsBuilding(int room) => Manager.HasShelterUpgradeWaitTime(room) && !Manager.IsShelterUpgradeTimeFinish(room);
}
