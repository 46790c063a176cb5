namespace GamePlay.Panel;

/// <summary>A place in a gift for something that the player chooses himself.</summary>
public sealed class UICommonItemPlus : UIItemBase
{
    [Child] SceneObject goSelect = null!;
    [Child] MButton btnItem = null!;
    Action<int>? callback;
    int index;

    public override void Awake()
    {
        BindClick(btnItem, () => callback?.Invoke(index));
    }

    /// <summary>Tells its place when it is clicked.</summary>
    public void SetCallback(int index, Action<int> callback) => (this.index, this.callback) = (index, callback);

    public void SetSelect(bool select) => goSelect.SetActive(select);
}
