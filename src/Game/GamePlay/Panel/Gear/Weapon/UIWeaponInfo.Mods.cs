/*
 * Lists the weapon's mods and plays the news of found ones. ShowMods fills the group first;
 * RefreshGetMod then sets up one or two cards and an animation, whose events call ShowGetMod to
 * mark the matching entry in that group as found.
 */
using ConfigData;
using Engine.Animation;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

// The weapon's mods, and the news of those that have just been found.
public sealed partial class UIWeaponInfo
{
    [Child] UIItemGroupLogic<UIWeaponModItem> goModGroup = null!;
    [Child] UIWeaponGetModItem goGetModItem1 = null!, goGetModItem2 = null!;
    [Child] MButton btnGetMod = null!;
    [Child] Text txtGetModTips = null!;
    [Child("goGetMod")] Animator getMod = null!;
    [Child("goGetMod")] AnimEventRelease getModEvents = null!;

    void FindModParts()
    {
        BindClick(btnGetMod, CloseSelfPanel);
    }

    void ShowMods(Weapon.Data row, bool canJump)
    {
        // A weapon without mods hides the whole block.
        goMod.SetActive(row.Mods.Length > 0);
        goModGroup.ClearAllItem();
        foreach (int mod in row.Mods) goModGroup.AddItem().SetData(new(mod, weaponManager.IsModUnlock(mod), showDetail: true, canJump));
    }

    /// <summary>Presents the first two; any others simply show among the weapon's mods.</summary>
    void RefreshGetMod(OpenData data)
    {
        // Needs a list with at least one mod, as the first is read without a check.
        List<int> mods = data.unlockModList!;
        txtGetModTips.Content = Utils.FormatLanguage("prompt2", Utils.GetLanguage(Weapon.Get(weaponId)!.Name!));
        bool hasTwo = mods.Count > 1;
        goGetModItem1.SetModId(mods[0]);
        goGetModItem2.SetActive(hasTwo);
        // The entry in the list changes only when the animation raises its event, so that it keeps
        // step with the card.
        getModEvents.SetOnEvent("get1", () => ShowGetMod(mods[0]));
        if (hasTwo)
        {
            goGetModItem2.SetModId(mods[1]);
            getModEvents.SetOnEvent("get2", () => ShowGetMod(mods[1]));
        }
        // The clip has to match the number of cards set up above, since the second card and its
        // event exist only for two.
        getMod.Play(hasTwo ? "show2" : "show1");
    }

    void ShowGetMod(int modId)
    {
        // Does nothing if the weapon's row doesn't list this mod.
        if (goModGroup.GetAllItem().Find(item => item.Data.modId == modId) is not { } item) return;
        item.ShowGetEff();
        // The flag is changed on the item's own data and drawn again by SetData, so the group
        // needn't be rebuilt.
        item.Data.isUnlock = true;
        item.SetData(item.Data);
    }
}
