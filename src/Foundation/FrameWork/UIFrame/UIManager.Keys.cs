using Engine.Input;
using Engine.UI.Events;

namespace FrameWork;

// The keys go to the screen that a finger in the middle would touch. From the lobby's tabs Escape leads back to the first, by the bar below.
public sealed partial class UIManager
{
    /// <summary>Seconds for which one has to see that the last window has gone: players close them with Enter, one after the other.</summary>
    const float Sight = 1;

    /// <summary>Seconds within which strikes of a key are one row: they all mean the windows that were there when it began.</summary>
    const float Pause = 0.5f;

    (Key Key, Type? Screen, double At) lastStrike;
    double lastClosedAt = double.NegativeInfinity, lastIgnoredAt = double.NegativeInfinity;

    /// <summary>The screen under all others. Escape closes nothing there.</summary>
    UIPanelBase? Ground => openPanelList.Find(static panel => !panel.NoPauseOther);

    void PassKeys()
    {
        for (int i = 0; i < Device.PressedKeys.Count && !IsOpening; i++)
        {
            Key key = Device.PressedKeys[i];
            UIPanelBase? front = FindFront();
            // Who closes one window after the other with Enter doesn't mean the button of the screen below them.
            if (key == Key.Enter && front == Ground && (HasJustCome(front) || Time.Elapsed < lastIgnoredAt + Pause))
            {
                lastIgnoredAt = Time.Elapsed;
                continue;
            }
            // Cards are chosen as fast as they come, and windows closed that the player has seen before.
            bool isQuick = key is >= Key.Digit1 and <= Key.Digit6
                || key == Key.Escape && front != Ground && Time.Elapsed > front?.__openedAt + PointerEvents.DoubleTapTime;
            if (!isQuick)
            {
                if (IsHeldBack(key) || IsStruckTwice(key, front?.GetType())) continue;
                lastStrike = (key, front?.GetType(), Time.Elapsed);
            }
            if (front?.OnKey(key) == false && key == Key.Escape && front.UIGroupType == EUIGroupType.Bottom)
                openPanelList.Find(static panel => panel.UIGroupType == EUIGroupType.MainBottom)?.OnKey(key);
        }
    }

    /// <summary>The player sees this screen only since a moment ago: it is new, or a window lay over it. With a click he has asked for it.</summary>
    bool HasJustCome(UIPanelBase? ground)
    {
        double since = Math.Max(lastClosedAt, ground?.__openedAt ?? 0);
        return Time.Elapsed < since + Sight && !PointerEvents.WasTouched(since);
    }

    /// <summary>A key has just closed a window, and what these press depends on the screen. All others stand on their buttons.</summary>
    static bool IsHeldBack(Key key) => key is Key.Enter or Key.Escape && PointerEvents.HoldsClicks && !PointerEvents.WasTouched(Time.Elapsed);

    /// <summary>The first strike has opened another screen, which the second wasn't meant for.</summary>
    bool IsStruckTwice(Key key, Type? front) =>
        key == lastStrike.Key && front != lastStrike.Screen && Time.Elapsed < lastStrike.At + PointerEvents.DoubleTapTime;

    UIPanelBase? FindFront()
    {
        for (SceneObject? thing = HitTest.Find(Screen.Size / 2)?.Owner; thing != null; thing = thing.Parent)
            if (openPanelList.Find(panel => panel.PanelObj == thing) is { } panel) return panel;
        return null;
    }
}
