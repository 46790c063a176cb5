using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The tab of a mission, named after its mod.</summary>
public sealed class UIModTaskTabItem : UIItemBase
{
    UISwitchItem switchItem = null!;
    [Child] Text txtTab1 = null!, txtTab2 = null!;
    int id;

    public override void Awake()
    {
        switchItem = ItemObj!.Get<UISwitchItem>()!;
    }

    /// <summary>Only the label of its state shows.</summary>
    public void ShowSelected(int taskId) => txtTab1.Owner.SetActive(id != taskId);

    public void SetData(int taskId, UISwitch goSwitch)
    {
        switchItem.id = taskId;
        switchItem.group = goSwitch;
        goSwitch.Reg(switchItem);
        id = taskId;
        txtTab1.Content = txtTab2.Content = Utils.GetLanguage(WeaponMod.Get(ModTask.Get(taskId)!.ModId)!.Name!);
    }
}
