using System.Globalization;
using Engine.Animation;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The tab of a set of stones.</summary>
public sealed class UIPlanItem : UIItemBase
{
    public int index;

    [Child] Animator anim = null!;
    [Child] Text txt_num = null!, txt_name = null!;
    [Child] MButton btn_open = null!;
    Action<int>? CallBack;

    public bool isOpen { get; private set; }

    public override void Awake()
    {
        BindClick(btn_open, OnClick);
    }

    public void Init(Action<int> callback)
    {
        CallBack = callback;
        txt_num.Content = index.ToString(CultureInfo.InvariantCulture);
        Utils.SetLang(txt_name, "UIPlanItemScript1", txt_num.Content);
    }

    // Open and Close move, Opened and Closed are how that ends.
    public void Open() => Show("Open", true);
    public void Opened() => Show("Opened", true);
    public void Close() => Show("Close", false);
    public void Closed() => Show("Closed", false);

    public void OnClick()
    {
        DLog.Log($"{index}");
        CallBack?.Invoke(index);
    }

    void Show(string state, bool isOpen)
    {
        anim.Play(state);
        this.isOpen = isOpen;
    }
}
