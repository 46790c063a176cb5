using ConfigData;
using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>Weapons, their mods and looks, and the hero's outfits.</summary>
static class ArmoryScreens
{
    const int Rifle = 100, Flask = 200, Ice = 300, Laser = 700, Shield = 900, Parts = 4001;

    static UIManager Panels => UIManager.Instance;

    public static IEnumerable<ScreenCase> All()
    {
        yield return new("armory", () =>
        {
            MoneyManager.Instance.AddMoney(Parts, 14 - MoneyManager.Instance.GetMoneyNum(Parts), ItemTransactionPlacement.gm);
            WeaponManager.Instance.LevelDic[Rifle] = 4;
            WeaponManager.Instance.LevelDic[Ice] = WeaponManager.GetWeaponAllLevelConfig(Ice)[^1].Level;
            NumericalManager.Instance.ReCalcSilently();
            WeaponManager.Instance.ModDic[2] = true;
            Panels.OpenPanel<UIWeapon>();
        });
        yield return new("weapon", () => OpenWeapon(Rifle));
        yield return new("weapon, four values", () => OpenWeapon(Flask));
        yield return new("weapon, helpers", () => OpenWeapon(Laser));
        yield return new("weapon, shield", () => OpenWeapon(Shield));
        yield return new("weapon, highest level", () =>
        {
            WeaponManager.Instance.LevelDic[Flask] = WeaponManager.GetWeaponAllLevelConfig(Flask)[^1].Level;
            OpenWeapon(Flask);
            WeaponManager.Instance.LevelDic.Remove(Flask);
        });
        yield return new("weapon looks", () =>
        {
            OpenWeapon(Rifle);
            Panels.GetOpenPanel<UIWeaponInfo>()!.PanelObj!.FindBelow("goSwitch")!.Get<UISwitch>()!.OnSelect(1, true);
            MessageCenter.Broadcast(MessageConst.UIWeaponInfoSkinSelect, [101]);
        });
        yield return new("weapon, new mods", () => Panels.OpenPanel<UIWeaponInfo>(new UIWeaponInfo.OpenData { weaponId = Rifle, unlockModList = [1, 2] }), 1.6);
        yield return new("weapon, new mod", () => Panels.OpenPanel<UIWeaponInfo>(new UIWeaponInfo.OpenData { weaponId = Laser, unlockModList = [13] }), 1.6);
        yield return new("new card", () => Panels.OpenPanel<UIWeaponUnlockLearnPanel>(new UIWeaponUnlockLearnPanel.OpenData([193], [192], [191])), 1.6);
        foreach (int mod in (int[])[1, 2])
            yield return new($"mod {mod}", () =>
            {
                OpenWeapon(Rifle);
                Panels.GetOpenPanel<UIWeaponInfo>()!.PanelObj!.FindBelow("goModGroup")!.Children[mod].Get<MButton>()!.Click();
            });
        foreach (int suit in SkinSuit.Keys) yield return new($"outfit {suit}", () => Panels.OpenPanel<UISkinSelect>(suit));
        yield return new("outfit, with its first star to come", () =>
        {
            AccountManager.Instance.UnlockSkinStar[4] = 0;
            Panels.OpenPanelSync<UISkinSelect>(4);
            AccountManager.Instance.UnlockSkinStar.Remove(4);
        });
        yield return new("outfit of one's own", () =>
        {
            AccountManager.Instance.UnlockSkinStar[7] = 3;
            Panels.OpenPanelSync<UISkinSelect>(7);
            AccountManager.Instance.UnlockSkinStar.Remove(7);
        });
    }

    static void OpenWeapon(int weapon) => Panels.OpenPanelSync<UIWeaponInfo>(new UIWeaponInfo.OpenData { weaponId = weapon, isInfo = true });
}
