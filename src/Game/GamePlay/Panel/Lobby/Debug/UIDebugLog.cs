using Engine.Templates;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Shows the last lines of the log over the running game.</summary>
public sealed class UIDebugLog : Component
{
    const string Viewer = "LogViewer", Path = "Assets/Bundles/Prefabs/UI/Debug/LogViewer.prefab";
    const int Lines = 24;

    public Text? text;

    /// <summary>Lines come from any thread.</summary>
    readonly Queue<string> lines = [];
    bool isChanged;

    /// <summary>Opens the viewer, or takes it away again.</summary>
    public static void Toggle()
    {
        SceneObject canvas = UIRoot.Instance.transCanvas.Owner;
        if (canvas.Find(Viewer) is { } open) open.Destroy();
        else ResourceManager.Instance.LoadAsset<Template>(Path, template => template!.Instantiate(canvas).Name = Viewer);
    }

    protected override void OnEnabled() => Log.Written += Add;
    protected override void OnDisabled() => Log.Written -= Add;

    protected override void OnFrame()
    {
        lock (lines)
        {
            if (!isChanged) return;
            isChanged = false;
            text!.Content = string.Join('\n', lines);
        }
    }

    void Add(LogLevel level, string line)
    {
        lock (lines)
        {
            lines.Enqueue(level == LogLevel.Info ? line : $"{level}: {line}");
            if (lines.Count > Lines) lines.Dequeue();
            isChanged = true;
        }
    }
}
