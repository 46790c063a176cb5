/*
 * Opens a panel with a title and a text, which travel from Show to OnOpen in one record as the
 * first argument.
 */
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A title and a text. A touch closes it.</summary>
public sealed class UICommonMessage : UIPanelBase
{
    [Child] Text txtTitle = null!, txtDesc = null!;

    public override string PrefabPath => "Common/UICommonMessage";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public static void Show(string title, string desc) => UIManager.Instance.OpenPanel<UICommonMessage>(new OpenData(title, desc));

    public override void OnOpen(object[] args)
    {
        (txtTitle.Content, txtDesc.Content) = (OpenData)args[0];
    }

    public override void OnClose() { }

    /// <summary>
    /// The order counts: OnOpen takes it apart as title, then text.
    /// </summary>
    readonly record struct OpenData(string title, string desc);
}
