using ConfigData;

namespace GamePlay.Panel;

// What the hero wears of an outfit: itself, its skill, and the festival's head.
public sealed partial class UISkinSelect
{
    const int FirstSkin = 1, HalloweenUnlockCost = 1, Locked = 2;

    [Child] UISwitchItem swSkinUsed = null!, swSkillUsed = null!, swHalloweenUsed = null!;
    [Child] SceneObject btnDefaultSkin = null!, btnDefaultSkill = null!;
    [Child] SceneObject? btnPreview = null;

    void FindUseParts()
    {
        btnPreview?.GetOrAdd<UIPointerDown>().SetPointerDown(() => DressPreview(true));
        btnPreview?.GetOrAdd<UIPointerUp>().SetPointerUp(() => DressPreview(accountManager.IsHalloweenSkinUsed(skinId)));
    }

    void ListenToSwitches()
    {
        swSkinUsed.OnSelect(isOn => Wear(isOn, skin => accountManager.SkinDressed = skin));
        swSkillUsed.OnSelect(isOn => Wear(isOn, skin => accountManager.SkillDressed = skin));
        swHalloweenUsed.OnSelectState(OnDecorationSwitch);
    }

    void ShowUse()
    {
        bool isOwned = accountManager.CheckSkinUnlock(skinId), isLocked = accountManager.IsHalloweenSkinLocked(skinId);
        swSkinUsed.SetSelect(accountManager.SkinDressed == skinId, false);
        swSkillUsed.SetSelect(accountManager.SkillDressed == skinId, false);
        swHalloweenUsed.SetState(isLocked ? Locked : accountManager.GetSkinUseType(skinId), false);
        btnPreview?.SetActive(isLocked);
        // The first outfit can't be taken off: something he has to wear.
        bool isPlain = skinId == FirstSkin && accountManager.SkinDressed == FirstSkin;
        bool isPlainSkill = skinId == FirstSkin && accountManager.SkillDressed == FirstSkin;
        swSkinUsed.Owner.SetActive(isOwned && !isPlain);
        swSkillUsed.Owner.SetActive(isOwned && !isPlainSkill);
        btnDefaultSkin.SetActive(isPlain);
        btnDefaultSkill.SetActive(isPlainSkill);
    }

    void Wear(bool isOn, Action<int> dress)
    {
        dress(isOn ? skinId : FirstSkin);
        AudioMgr.Instance.PlaySound(isOn ? "ui_assign" : "ui_unequip2");
        if (skinId == FirstSkin) ShowUse();
        else if (!isOn) UITip.Show(Utils.GetLanguage("skinText5"));
    }

    void OnDecorationSwitch(int state)
    {
        if (accountManager.IsHalloweenSkinLocked(skinId))
        {
            OnHalloweenLockClick();
            return;
        }
        bool isOn = state == AccountManager.SKIN_USE_HALLOWEEN;
        accountManager.SetSkinUseType(skinId, isOn ? AccountManager.SKIN_USE_HALLOWEEN : AccountManager.SKIN_USE_NONE);
        AudioMgr.Instance.PlaySound(isOn ? "ui_assign" : "ui_unequip2");
        UITip.Show(Utils.FormatLanguage(isOn ? "HalloweenEvent10" : "HalloweenEvent9", GetHalloweenDecorationName()));
        Refresh();
    }

    void OnHalloweenLockClick()
    {
        if (!accountManager.CheckSkinUnlock(skinId))
        {
            AudioMgr.Instance.PlaySound("ui_error");
            UITip.Show(Utils.GetLanguage("HalloweenEvent7"));
            return;
        }
        OpenPanel<UICommonExchange>(new UICommonExchange.ExchangeData
        {
            Title = Utils.GetLanguage("Exchange"),
            Icon = "Assets/Bundles/Texture/UI/Festival/ui_ngt1.png",
            Description = Utils.FormatLanguage("HalloweenEvent11", Utils.GetLanguage(SkinSuit.Get(skinId)!.Name!), GetHalloweenDecorationName()),
            CostId = (int)MoneyType.HalloweenHead,
            CostNum = HalloweenUnlockCost,
            OnExchange = UnlockHalloweenSkin,
        });
    }

    void UnlockHalloweenSkin()
    {
        const MoneyType head = MoneyType.HalloweenHead;
        if (MoneyManager.Pay(GetPrice, GetHalloweenDecorationName(), ItemTransactionPlacement.skin_star, Give)) ClosePanel<UICommonExchange>();
        else UITip.NoEnoughMoney((int)head, true);

        MoneyData? GetPrice() => accountManager.IsHalloweenSkinLocked(skinId) ? new(head, HalloweenUnlockCost) : null;

        void Give()
        {
            accountManager.UnlockSkinUseType(skinId, AccountManager.SKIN_USE_HALLOWEEN);
            accountManager.SetSkinUseType(skinId, AccountManager.SKIN_USE_HALLOWEEN);
            Refresh();
            UITip.Show(Utils.FormatLanguage("FeatureUnlocked", GetHalloweenDecorationName()));
        }
    }

    static string GetHalloweenDecorationName() => Utils.GetLanguage(FestivalActivityManager.Instance.Current is { SkinName: { Length: > 0 } name }
        ? name
        : MoneyConfig.Get((int)MoneyType.HalloweenHead)!.Name!);
}
