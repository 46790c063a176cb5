using Engine.UI;

namespace GamePlay.Panel;

// Stars, what they give, and the price of the next one.
public sealed partial class UISkinSelect
{
    [Child] UIItemGroupLogic<UISkinSelectStar> starGroup = null!;
    [Child] UIMoneyItem itemMoney = null!;
    [Child] SceneObject btnMax = null!, goAllSkill = null!;
    [Child] Text txtAllSkill = null!, txtAllSkillLeft = null!, txtAllSkillRight = null!;
    [Child] MButton btnStar = null!;

    void FindStarParts()
    {
        BindClick(btnStar, OnStarBtnClick);
    }

    void ShowStars()
    {
        int star = accountManager.GetSkinStar(skinId), max = accountManager.GetSkinMaxStar(skinId);
        starGroup.ClearAllItem();
        for (int i = 1; i <= max; i++) starGroup.AddItem().Show(star >= i);
        btnMax.SetActive(star >= max);
        bool canRise = star < max && accountManager.CheckSkinUnlock(skinId);
        btnStar.Owner.SetActive(canRise);
        goAllSkill.SetActive(canRise);
        txtAllSkill.Owner.SetActive(!canRise);
        txtAllSkill.Content = accountManager.GetSkinAllSkill(skinId, star);
        if (!canRise) return;
        itemMoney.SetData(AccountManager.GetSkinStarCost(skinId), true);
        txtAllSkillLeft.Content = accountManager.GetSkinAllSkill(skinId, star);
        txtAllSkillRight.Content = $"<color=#00FF00>{accountManager.GetSkinAllSkill(skinId, star + 1)}</color>";
    }

    public void OnStarBtnClick()
    {
        DLog.Log("OnStarBtnClick");
        string outfit = Utils.GetLanguage(ConfigData.SkinSuit.Get(skinId)!.Name!);
        if (!MoneyManager.Pay(GetPrice, outfit, ItemTransactionPlacement.skin_star, Raise)) UIMoneyInfo.ShowMissing(AccountManager.GetSkinStarCost(skinId).id);

        MoneyData? GetPrice() => accountManager.CheckSkinMaxStar(skinId) ? null : AccountManager.GetSkinStarCost(skinId);
    }

    void Raise()
    {
        accountManager.UpgradeSkinStar(skinId);
        AudioMgr.Instance.PlaySound("ui_starUp");
        RefreshAll();
        starGroup.GetItem(accountManager.GetSkinStar(skinId) - 1)?.ShowEff();
    }
}
