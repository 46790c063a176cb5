namespace GamePlay.Panel;

/// <summary>A cell of the bag.</summary>
public sealed class UIBattleBagGridItem : UIItemBase
{
    [Child] SceneObject goMask = null!, goSafe = null!;

    /// <summary>The cell is locked.</summary>
    public void ShowMask(bool isShown) => goMask.SetActive(isShown);

    /// <summary>What lies here stays when its owner falls in a match and revives.</summary>
    public void ShowSafe(bool isShown) => goSafe.SetActive(isShown);
}
