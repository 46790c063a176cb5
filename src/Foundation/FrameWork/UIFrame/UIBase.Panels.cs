/*
 * Forwards to UIManager, fetched through its Instance at each call, so that views open, close and
 * query panels by type without holding the manager.
 */
namespace FrameWork;

// What a view asks of the screens.
public abstract partial class UIBase
{
    protected static UIManager UIMgr => UIManager.Instance;

    protected void OpenPanel<T>(params object[] args) where T : UIPanelBase, new() => UIMgr.OpenPanel<T>(args);
    protected void ClosePanel<T>() where T : UIPanelBase => UIMgr.ClosePanel<T>();
    public void ClosePanel(Type panelType) => UIMgr.ClosePanel(panelType);
    public bool IsPanelOpen<T>() where T : UIPanelBase => UIMgr.IsPanelOpen<T>();
}
