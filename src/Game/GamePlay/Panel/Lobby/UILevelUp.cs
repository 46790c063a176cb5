/*
 * Announces the new level with its rewards and weapons. The level is read from AccountManager, so
 * it must already be raised when the panel opens.
 */
using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Tells the player of his new level, with the weapons that it brings. Opened with the reward, which he already has.</summary>
public sealed class UILevelUp : UIPanelBase
{
    [Child] Text txtLv = null!;
    [Child] SceneObject goSkills = null!;
    [Child] UIItemGroupLogic<UISkillDescItem> SkillGroup = null!;
    [Child] UIItemGroupLogic<UICommonItem> ItemGroup = null!;

    public override string PrefabPath => "UILevelUp/UILevelUp";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void OnOpen(object[] args)
    {
        AudioMgr.Instance.PlaySound("levelUp");
        txtLv.Content = AccountManager.Instance.PlayerLv.ToString(CultureInfo.InvariantCulture);
        // The first argument must be the list of rewards; the cast throws on another type.
        UICommonItem.Show(ItemGroup, (List<MoneyData>)args[0]);
        SkillGroup.ClearAllItem();
        List<Weapon.Data> weapons = WeaponManager.GetUnlockWeaponConfigs(AccountManager.Instance.PlayerLv);
        // Hides the whole weapon section when the level unlocks none.
        goSkills.SetActive(weapons.Count > 0);
        foreach (Weapon.Data weapon in weapons) SkillGroup.AddItem().Show(weapon);
    }

    public override void OnClose() { }
}
