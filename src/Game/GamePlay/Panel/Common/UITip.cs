namespace GamePlay.Panel.Common;

/// <summary>A short text that rises over everything and fades.</summary>
public sealed class UITip : BlankPanel
{
    public static void Show(string context, int offsetY = 0) => UIManager.Instance.OpenPanel<UITip>(context, offsetY);
}
