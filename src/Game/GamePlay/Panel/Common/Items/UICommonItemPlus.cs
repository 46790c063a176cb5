using ConfigData;

namespace GamePlay.Panel;

/// <summary>A place in a gift for something that the player chooses himself.</summary>
public sealed class UICommonItemPlus : UIItemBase
{
    SceneObject goSelect = null!;
    Action<int>? callback;
    int actId, index;

    public override void Awake()
    {
        goSelect = MComponent.GetObj<SceneObject>("goSelect")!;
        MComponent.GetComp<MButton>("btnItem", OnClick);
    }

    public void SetData(int actId)
    {
        this.actId = actId;
        SetSelect(false);
    }

    public void SetCallback(int index, Action<int> callback) => (this.index, this.callback) = (index, callback);

    public void SetSelect(bool select) => goSelect.SetActive(select);

    /// <summary>Without somebody who listens it opens the choice for its gift.</summary>
    void OnClick()
    {
        if (callback != null) callback(index);
        else UIActivityGiftPlusSelect.Open(ActivityGift.Get(actId)!, [], 0);
    }
}
