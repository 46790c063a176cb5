using Engine.Animation;

namespace GamePlay.Panel;

/// <summary>One tab of the lobby.</summary>
public sealed class UIBottomItem : UIItemBase
{
    Animator animator = null!;
    [Child] SceneObject goRed = null!;
    [Child("disableIcon")] SceneObject transDisIcon = null!;
    Action<UIBottomItem>? onClick;

    public EFunction FuncType { get; private set; }
    public bool IsLock { get; private set; }

    public override void Awake()
    {
        animator = uiObj!.Get<Animator>()!;
        uiObj.Get<MButton>()!.Clicked = () => onClick?.Invoke(this);
    }

    public void SetData(EFunction funcType, Action<UIBottomItem> onClick)
    {
        (FuncType, this.onClick) = (funcType, onClick);
        BindRed(funcType, goRed);
    }

    public void SetLock(bool isLock) => IsLock = isLock;

    /// <param name="state">What the tab does now.</param>
    /// <param name="from">0 plays it, 1 shows how it ends.</param>
    public void PlayAnim(string state, float from = 0) => animator.Play(state, from);

    /// <summary>The icon's place, also while another icon shows there.</summary>
    public SceneObject GetFuncFlyTo() => transDisIcon;
}
