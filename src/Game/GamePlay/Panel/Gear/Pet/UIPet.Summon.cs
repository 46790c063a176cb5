using Engine.Animation;
using Engine.UI;
using Engine.UI.Controls;

namespace GamePlay.Panel;

// The summoning machine. It works first and is paid when the capsule opens: whoever leaves before has lost nothing. A video is watched by then, and has paid.
public sealed partial class UIPet
{
    /// <summary>The summons that the large button buys.</summary>
    public const int NUM = 10;

    /// <summary>The odds of summoning, among those of all draws.</summary>
    const int Odds = 3;

    /// <summary>Seconds that an animation gets after its end to tell that it is over.</summary>
    const float Grace = 0.5f;

    [Child] UIMoneyItem money_one = null!, money_ten = null!;
    [Child] SceneObject go_summonRed = null!, go_summonVideoRed = null!, go_summon1Red = null!, go_summon10Red = null!;
    [Child] Text txt_one = null!, txt_ten = null!, txt_video = null!;
    [Child] Animator anim_summon = null!;
    [Child] Toggle tg_skipAnim = null!, tg_hideRed = null!;
    [Child] MButton btn_one = null!, btn_ten = null!, btn_video = null!, btn_detail = null!;
    Action? pendingSummonAction;
    CommonRewardData? videoReward;
    Timer? fallback;
    bool isSummoning;

    static MoneyData Price(int times) => new(Constants.PetSummonMoney.id, Constants.PetSummonMoney.num * times);

    static bool CanPay(int times) => MoneyManager.Instance.CheckMoney([Price(times)]);

    void FindSummonParts()
    {
        BindClick(btn_one, () => Summon("OnOneBtnClick", 1));
        BindClick(btn_ten, () => Summon("OnTenBtnClick", NUM));
        BindClick(btn_video, OnVideoBtnClick);
        BindClick(btn_detail, OnDetailBtnClick);
        foreach ((Text text, int times) in (ReadOnlySpan<(Text, int)>)[(txt_one, 1), (txt_ten, NUM), (txt_video, 1)]) Utils.SetLang(text, "UIPet12", $"{times}");
        FindToggles();
    }

    void FindToggles()
    {
        tg_hideRed.IsOn = PetManager.Instance.HideSummonRed;
        tg_skipAnim.IsOn = PetManager.Instance.SkipSummonAnim;
        tg_hideRed.Changed = isOn =>
        {
            Log.Info($"tg_hideRed :{isOn}");
            PetManager.Instance.HideSummonRed = isOn;
            Refresh();
        };
        tg_skipAnim.Changed = static isOn =>
        {
            Log.Info($"tg_skipAnim :{isOn}");
            PetManager.Instance.SkipSummonAnim = isOn;
        };
    }

    void ShowPrices()
    {
        money_one.SetData(Price(1), true);
        money_ten.SetData(Price(NUM), true);
    }

    void RefreshSummon(PetManager pets)
    {
        btn_video.Owner.SetActive(pets.RVCount < 1);
        go_summonVideoRed.SetActive(!pets.HideSummonRed);
        go_summonRed.SetActive(pets.IsSummonRed());
        go_summon1Red.SetActive(!pets.HideSummonRed && CanPay(1));
        go_summon10Red.SetActive(!pets.HideSummonRed && CanPay(NUM));
    }

    void Summon(string button, int times)
    {
        DLog.Log(button);
        if (CanPay(times)) PlaySummonAnim(() => PetManager.GetPetSide(times, free: false));
        else UIMoneyInfo.ShowMissing(Constants.PetSummonMoney.id);
    }

    void OnVideoBtnClick()
    {
        DLog.Log("OnVideoBtnClick");
        if (isSummoning) return;
        SDKManager.ShowRewardVideo(isWatched =>
        {
            if (!isWatched) return;
            videoReward = PetManager.Instance.SummonForVideo();
            MessageCenter.Announce(MessageConst.PetDataChanged, 0);
            if (isOpen) PlaySummonAnim(ShowVideoReward);
            else ShowVideoReward();
        }, ERewardVideoType.PetSide);
    }

    void OnDetailBtnClick()
    {
        DLog.Log("OnDetailBtnClick");
        OpenPanel<UIGachaPetSummonInfo>(Odds);
    }

    void ShowVideoReward()
    {
        if (videoReward is not { } reward) return;
        videoReward = null;
        MoneyManager.Tell(reward);
    }

    void PlaySummonAnim(Action summon)
    {
        if (isSummoning) return;
        if (tg_skipAnim.IsOn)
        {
            summon();
            return;
        }
        isSummoning = true;
        pendingSummonAction = summon;
        SetSummonBtnsEnable(false);
        anim_summon.Play("run");
        AudioMgr.Instance.PlaySound("ui_summon");
        fallback = StartSingleTimer(anim_summon.State!.Length + Grace, () =>
        {
            DLog.LogWarning("召唤动画事件未触发,超时兜底结算");
            OnSummonAnimFinish();
        });
    }

    void OnAnimationEvent(object[] args)
    {
        if (isSummoning && args is [AnimationGlobalEvent.UIPetSummer, ..]) OnSummonAnimFinish();
    }

    void OnSummonAnimFinish()
    {
        Action? summon = pendingSummonAction;
        StopSummon();
        summon?.Invoke();
    }

    void StopSummon()
    {
        StopTimer(fallback);
        fallback = null;
        pendingSummonAction = null;
        isSummoning = false;
        SetSummonBtnsEnable(true);
    }

    void SetSummonBtnsEnable(bool enable)
    {
        foreach (MButton button in (ReadOnlySpan<MButton>)[btn_one, btn_ten, btn_video]) button.Allow(enable);
        btn_detail.Interactable = enable;
    }
}
