using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Asks whether a door may be opened for a video or for gems.</summary>
public sealed class UIBattleUnlockDoorMessage : UIMessageBox
{
    Text txtContent2 = null!;

    public override string PrefabPath => "Battle/Main/UIBattleUnlockDoorMessage";
    public override bool HoldsBattle => true;

    public static new void Open(UIMessageBoxItem.OpenData openData) => UIManager.Instance.OpenPanel<UIBattleUnlockDoorMessage>(openData);

    public override void Awake()
    {
        base.Awake();
        txtContent2 = MComponent.GetComp<Text>("txt_content2")!;
    }

    /// <summary>There is no limit of videos for doors as long as there are no adverts: the second line, which tells it, stays empty.</summary>
    public override void OnOpen(object[] args)
    {
        base.OnOpen(args);
        txtContent2.Owner.SetActive(false);
    }
}
