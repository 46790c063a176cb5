using ConfigData;

namespace GamePlay.Panel;

// What can be done with the pet. A price is taken only with what it pays for, and joy is shown only then.
public sealed partial class UIPetDetail
{
    [Child] UIMoneyItem money_active = null!;
    [Child] SceneObject go_lvUpRed = null!, go_qualityRed = null!, go_activeRed = null!, go_swQualityUpRed = null!, go_swLvUpRed = null!, goLevelUpEff = null!;
    [Child] MButton btn_active = null!, btn_lvup = null!, btn_quality = null!, btn_use = null!, btn_unuse = null!, btnNext = null!, btnPrevious = null!;

    void FindButtons()
    {
        BindClick(btn_lvup, OnLvUpBtnClick);
        BindClick(btn_quality, OnQualityBtnClick);
        BindClick(btn_use, OnUseBtnClick);
        BindClick(btn_unuse, OnUnuseBtnClick);
        BindClick(btnNext, () => Turn(1));
        BindClick(btnPrevious, () => Turn(-1));
        BindClick(btn_active, OnActiveBtnClick);
        goLevelUpEff.SetActive(false);
    }

    void ShowButtons()
    {
        bool isLevel = sw_typ == SwitchType.LvUp, isUp = PetManager.Instance.IsUp(petId);
        bool canLvUp = IsOwned && petData.CanLvUp(), canQualityUp = IsOwned && petData.CanQualityUp();
        go_lvUpRed.SetActive(canLvUp && isLevel);
        go_qualityRed.SetActive(canQualityUp && !isLevel);
        go_swLvUpRed.SetActive(canLvUp && !isLevel);
        go_swQualityUpRed.SetActive(canQualityUp && isLevel);
        go_ops.SetActive(IsOwned && !(isLevel ? petData.IsMaxLevel() : petData.IsMaxQuality()));
        btn_use.Owner.SetActive(IsOwned && !isUp);
        btn_unuse.Owner.SetActive(isUp);
        if (!IsOwned) money_active.SetData(new(petConfig.UnlockMoney[0]), true);
        bool canJoin = ExcelUtils.CanActive(petConfig);
        go_activeRed.SetActive(canJoin);
        btn_active.UpdateGray(!canJoin);
        btn_lvup.UpdateGray(!canLvUp);
        btn_quality.UpdateGray(!canQualityUp);
        List<int> all = PetManager.GetShowAllIds();
        btnPrevious.Owner.SetActive(all[0] != petId);
        btnNext.Owner.SetActive(all[^1] != petId);
    }

    void OnLvUpBtnClick()
    {
        DLog.Log("OnLvUpBtnClick");
        Improve(petData.GetLvUpMoney(), PetManager.Instance.UpgradePet);
    }

    void OnQualityBtnClick()
    {
        DLog.Log("OnQualityBtnClick");
        Improve(petData.GetQualityUpMoney(), PetManager.Instance.UpQualityPet);
    }

    void Improve(List<MoneyData> cost, Func<int, bool> improve)
    {
        if (cost.Find(static money => !MoneyManager.Instance.CheckMoney(money.id, money.num)) is { } missing)
        {
            UIMoneyInfo.ShowMissing(missing.id);
            return;
        }
        if (!improve(petId)) return;
        AudioMgr.Instance.PlaySound("ui_levleFac");
        goLevelUpEff.SetActive(false);
        goLevelUpEff.SetActive(true);
    }

    void OnUseBtnClick()
    {
        DLog.Log("OnUseBtnClick");
        if (!PetManager.Instance.UpPet(petId)) return;
        AudioMgr.Instance.PlaySound("ui_assign");
        UITopTip.Show(Utils.GetLanguage("UIPet17"));
    }

    void OnUnuseBtnClick()
    {
        DLog.Log("OnUnuseBtnClick");
        if (!PetManager.Instance.DownPet(petId)) return;
        AudioMgr.Instance.PlaySound("ui_unequip2");
        UITopTip.Show(Utils.GetLanguage("UIPet18"));
    }

    void OnActiveBtnClick()
    {
        DLog.Log("OnActiveBtnClick");
        int money = petConfig.UnlockMoney[0].x;
        if (!MoneyManager.Instance.CheckMoney(money, petConfig.UnlockMoney[0].y))
        {
            UIMoneyInfo.ShowMissing(money);
            return;
        }
        // The news of the new pet draws the screen anew.
        sw_typ = SwitchType.LvUp;
        if (!PetManager.Instance.UnlockPet(petId)) return;
        AudioMgr.Instance.PlaySound("ui_reward");
        UITip.Show(Utils.FormatLanguage("UIPet19", Utils.FormatLanguage(Quality.Get(petConfig.InitQuality)!.Color!, Utils.GetLanguage(petConfig.Name!))));
    }

    /// <summary>Goes on to the pet beside this one. From one that isn't there the way leads back to the levels.</summary>
    void Turn(int step)
    {
        List<int> all = PetManager.GetShowAllIds();
        DLog.LogFormat(step > 0 ? "OnNextBtnClick{0}" : "OnPreviousBtnClick1{0}", string.Join(",", all));
        int index = all.IndexOf(petId) + step;
        if (index < 0 || index >= all.Count) return;
        if (!IsOwned && PetManager.Instance.CheckUnlock(all[index])) sw_typ = SwitchType.LvUp;
        OnSetPetId(all[index]);
    }
}
