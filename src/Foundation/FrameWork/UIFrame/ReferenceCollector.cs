using Engine.Templates;
using Engine.UI.Controls;

namespace FrameWork;

/// <summary>Finds the parts of a view by key, and binds clicks so that a hasty double tap counts once.</summary>
public sealed class ReferenceCollector : References
{
    const float CLICK_COOLDOWN = 0.5f;

    /// <summary>The panel whose template this is; null on the templates of items.</summary>
    public UIPanelBase? ownerPanel;

    readonly Dictionary<Button, double> _lastClickTime = [];

    public EngineObject? GetObject(string key) => TryFind(key, out EngineObject? value) ? value : null;

    public T? GetObj<T>(string key) where T : class => GetObject(key) as T;

    public T? GetComp<T>(string key) where T : class => GetComp<T>(key, static _ => { });

    public T? GetComp<T>(string key, Action action) where T : class => GetComp<T>(key, _ => action());

    /// <summary>A component of a part. On a button the action takes the place of all listeners that code has added.</summary>
    public T? GetComp<T>(string key, Action<string>? action, string param = "", bool noError = false) where T : class
    {
        T? component = (GetObject(key) as SceneObject)?.Get<T>();
        if (action != null && component is Button button && (typeof(T) == typeof(MButton) || typeof(T) == typeof(Button)))
        {
            Bind(button, () => action(param));
        }
        return component;
    }

    /// <summary>For buttons that a template wires. One that stands inside another's closes the screen around it.</summary>
    public void CloseSelfPanel()
    {
        if (ownerPanel != null) ownerPanel.CloseSelfPanel();
        else Owner.Parent?.GetAbove<ReferenceCollector>()?.CloseSelfPanel();
    }

    /// <summary>The action takes the place of all listeners that code has added. A second click within half a second doesn't count.</summary>
    public void Bind(Button button, Action action) => button.Clicked = () => Click(button, action);

    void Click(Button button, Action action)
    {
        if (_lastClickTime.TryGetValue(button, out double last) && Time.Elapsed - last < CLICK_COOLDOWN)
        {
            DLog.LogFormat("Button '{0}' click ignored, cooldown {1}s not elapsed", button.Name, CLICK_COOLDOWN);
            return;
        }
        _lastClickTime[button] = Time.Elapsed;
        action();
    }
}
