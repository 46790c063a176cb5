namespace GamePlay.Panel;

/// <summary>A cell of the bag.</summary>
public sealed class UIBattleBagGridItem : UIItemBase
{
    SceneObject goMask = null!, goSafe = null!;

    public override void Awake()
    {
        goMask = MComponent.GetObj<SceneObject>("goMask")!;
        goSafe = MComponent.GetObj<SceneObject>("goSafe")!;
    }

    /// <summary>The cell is locked.</summary>
    public void ShowMask(bool isShown) => goMask.SetActive(isShown);

    /// <summary>What lies here stays after a lost match.</summary>
    public void ShowSafe(bool isShown) => goSafe.SetActive(isShown);
}
