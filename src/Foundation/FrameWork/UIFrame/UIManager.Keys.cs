using Engine.Input;
using Engine.UI.Events;

namespace FrameWork;

// The keys go to the screen that a finger in the middle would touch.
public sealed partial class UIManager
{
    void PassKeys()
    {
        for (int i = 0; i < Device.PressedKeys.Count && !IsOpening; i++)
        {
            Key key = Device.PressedKeys[i];
            if (key is not (Key.Enter or Key.Escape) || !PointerEvents.HoldsClicks) FindFront()?.OnKey(key);
        }
    }

    UIPanelBase? FindFront()
    {
        for (SceneObject? thing = HitTest.Find(Screen.Size / 2)?.Owner; thing != null; thing = thing.Parent)
            if (openPanelList.Find(panel => panel.PanelObj == thing) is { } panel) return panel;
        return null;
    }
}
