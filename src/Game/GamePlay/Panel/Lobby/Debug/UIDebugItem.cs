using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A button in the grid of the developers' tools.</summary>
public sealed class UIDebugItem : UIItemBase
{
    [Child("Text")] Text text = null!;
    [Child] MButton btnItem = null!;
    ButtonInfo info = null!;

    public override void Awake()
    {
        BindClick(btnItem, OnClick);
    }

    public void Show(ButtonInfo info)
    {
        this.info = info;
        Utils.SetLang(text, info.changeTextFunc?.Invoke() ?? info.btnText);
    }

    void OnClick()
    {
        info.btnFunc();
        Show(info);
    }
}
