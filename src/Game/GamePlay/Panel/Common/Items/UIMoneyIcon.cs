using ConfigData;

namespace GamePlay.Panel;

/// <summary>The icon of something that is carried in a battle; advanced weapon mods have a frame of their own.</summary>
public class UIMoneyIcon : UIItemBase
{
    [Child] UIImageItem imgIcon = null!, imgMod = null!;
    [Child] SceneObject goAdvanceMod = null!;

    public void SetIcon(BattleMoney.Data config)
    {
        if (config.Type == EBattleMoneyType.AdvancedWeaponMods) SetAdvancedIcon(config.Icon);
        else SetCommonIcon(config.Icon);
    }

    public void SetIcon(MoneyConfig.Data config) => SetCommonIcon(config.Icon);

    public void SetCommonIcon(string? iconPath)
    {
        imgIcon.SetActive(true);
        goAdvanceMod.SetActive(false);
        imgIcon.SetImage(iconPath, true);
    }

    public void SetAdvancedIcon(string? iconPath)
    {
        imgIcon.SetActive(false);
        goAdvanceMod.SetActive(true);
        imgMod.SetImage(iconPath, true);
    }

    public void SetGray(bool isGray) => imgIcon.Comp.UpdateGray(isGray);
}
