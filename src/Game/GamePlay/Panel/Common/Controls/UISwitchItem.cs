using Engine.UI.Controls;

namespace GamePlay.Panel;

/// <summary>A tab of a <see cref="UISwitch"/>; without one a switch by itself, which can be locked.</summary>
public sealed class UISwitchItem : Component
{
    const int Off = 0, On = 1, Locked = 2;

    public int id;
    public UISwitch? group;

    /// <summary>Shows while the tab is chosen or the switch is on.</summary>
    public SceneObject? select;

    /// <summary>Shows while it is locked; when empty, the first object below with the name "btnLock".</summary>
    public SceneObject? lockSelect;
    public Button? btn;

    /// <summary>The feature whose red dot the tab shows.</summary>
    public EFunction funcType;
    public SceneObject? goRed;

    Action<bool>? OnSelectCallback;
    Action<int>? OnSelectStateCallback;

    /// <summary>0 is off, 1 on, 2 locked.</summary>
    public int State { get; set; }
    public bool isOn { get; private set; }

    public void SetState(int state, bool callBack)
    {
        State = state;
        isOn = state == On;
        select?.SetActive(isOn);
        lockSelect?.SetActive(state == Locked);
        if (!callBack) return;
        if (OnSelectStateCallback != null) OnSelectStateCallback(state);
        else OnSelectCallback?.Invoke(isOn);
    }

    public void SetSelect(bool isOn, bool callBack) => SetState(isOn ? On : Off, callBack);

    public void OnSelect(Action<bool>? callback) => OnSelectCallback = callback;

    /// <summary>Takes precedence over <see cref="OnSelect"/>.</summary>
    public void OnSelectState(Action<int>? callback) => OnSelectStateCallback = callback;

    protected override void OnCreated()
    {
        select?.SetActive(false);
        lockSelect ??= Name == "btnLock" ? Owner : Owner.FindBelow("btnLock");
        lockSelect?.SetActive(false);
        group?.Reg(this);
        if (btn != null) btn.Clicked += OnClick;
        if (goRed == null) return;
        if (funcType == EFunction.None) goRed.SetActive(false);
        else RedDotMgr.Instance.BindRed(funcType, goRed);
    }

    protected override void OnDestroyed()
    {
        if (funcType != EFunction.None && goRed != null) RedDotMgr.Instance.UnBindRed(funcType, goRed);
    }

    void OnClick()
    {
        group?.OnClick(this);
        if (OnSelectStateCallback != null) SetState(State == Locked ? Locked : isOn ? Off : On, true);
        else if (OnSelectCallback != null) SetSelect(!isOn, true);
    }
}
