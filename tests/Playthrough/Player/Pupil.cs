using System.Numerics;
using Engine;
using FrameWork;
using GamePlay.Panel;

namespace Playthrough;

/// <summary>Does what a tutorial shows him: drags the stick along the line, or taps where the finger points.</summary>
static class Pupil
{
    /// <summary>Pixels; beyond a tap, and short of the stick's edge.</summary>
    const float Drag = 90;

    public static void Follow(UIGuidePanel lesson, Hands hands)
    {
        SceneObject line = lesson.PanelObj!.FindBelow("imgLine")!, finger = lesson.PanelObj!.FindBelow("goFinger")!;
        if (line.IsActive) hands.Drag(PlaceOf(line, Vector2.Zero), PlaceOf(line, new(0, Drag)));
        else if (finger.IsActive) hands.Press(PlaceOf(finger, Vector2.Zero));
    }

    static Vector2 PlaceOf(SceneObject thing, Vector2 local) => UIRoot.Instance.uiCamera.WorldToScreen(thing.FromLocal(local));
}
