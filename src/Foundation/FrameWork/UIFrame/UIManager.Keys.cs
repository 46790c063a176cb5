using Engine.Input;
using Engine.UI.Events;

namespace FrameWork;

// The keys go to the screen that a finger in the middle would touch.
public sealed partial class UIManager
{
    (Key Key, Type? Screen, double At) lastStrike;

    void PassKeys()
    {
        for (int i = 0; i < Device.PressedKeys.Count && !IsOpening; i++)
        {
            Key key = Device.PressedKeys[i];
            UIPanelBase? front = FindFront();
            // Cards are chosen as fast as they come.
            if (key is < Key.Digit1 or > Key.Digit6)
            {
                if (PointerEvents.HoldsClicks || IsStruckTwice(key, front?.GetType())) continue;
                lastStrike = (key, front?.GetType(), Time.Elapsed);
            }
            front?.OnKey(key);
        }
    }

    /// <summary>The first strike has opened another screen, which the second wasn't meant for.</summary>
    bool IsStruckTwice(Key key, Type? front) => key == lastStrike.Key && front != lastStrike.Screen && Time.Elapsed < lastStrike.At + PointerEvents.DoubleTapTime;

    UIPanelBase? FindFront()
    {
        for (SceneObject? thing = HitTest.Find(Screen.Size / 2)?.Owner; thing != null; thing = thing.Parent)
            if (openPanelList.Find(panel => panel.PanelObj == thing) is { } panel) return panel;
        return null;
    }
}
