using System.Numerics;
using Engine;
using Engine.Input;

namespace Playthrough;

/// <summary>Plans what the hands do over the next moments, and does it in time: taps, double taps, a second finger beside the mouse, drags.</summary>
sealed class Fingers
{
    const int Mouse = 0, Finger = 1;
    const int DragSteps = 8;

    /// <summary>The longest time between the taps of a hasty double tap.</summary>
    const float Haste = 0.1f;

    readonly PriorityQueue<Touch, (double At, int Order)> plan = new();
    int order;

    public bool AreIdle => plan.Count == 0;

    /// <summary>Does all that is due in this frame.</summary>
    public void Move()
    {
        while (plan.TryPeek(out Touch touch, out (double At, int Order) due) && due.At <= Time.Elapsed)
        {
            plan.Dequeue();
            switch (touch.Action)
            {
                case PointerAction.Down: Device.PointerDown(touch.Pointer, touch.Place); break;
                case PointerAction.Move: Device.PointerMove(touch.Pointer, touch.Place); break;
                case PointerAction.Up: Device.PointerUp(touch.Pointer, touch.Place); break;
                default: Device.PointerGone(touch.Pointer); break;
            }
        }
    }

    /// <summary>A gesture chosen by chance, at one place or from one to the other.</summary>
    public void Fiddle(Vector2 place, Vector2 other)
    {
        float held = Player.Whims.Int(0, 3) == 0 ? Player.Whims.Float(0, 1) : 0;
        switch (Player.Whims.Int(0, 6))
        {
            case 0:
                Tap(Mouse, place, 0, 0);
                Tap(Mouse, place, 0, 0);
                break;
            case 1:
                Tap(Mouse, place, 0, 0);
                Tap(Mouse, place, Player.Whims.Float(0, Haste), 0);
                break;
            case 2:
                Tap(Mouse, place, 0, held);
                Tap(Finger, other, Player.Whims.Float(0, Haste), held);
                break;
            case 3:
                Drag(place, other, Player.Whims.Float(0.05f, 0.5f));
                break;
            default:
                Tap(Mouse, place, 0, held);
                break;
        }
    }

    /// <summary>Forgets what was planned and takes the fingers off the screen.</summary>
    public void LetGo()
    {
        plan.Clear();
        Device.PointerGone(Mouse);
        Device.PointerGone(Finger);
    }

    void Tap(int pointer, Vector2 place, float after, float held)
    {
        Plan(after, new(pointer, PointerAction.Down, place));
        Leave(pointer, place, after + held);
    }

    void Drag(Vector2 from, Vector2 to, float seconds)
    {
        Plan(0, new(Mouse, PointerAction.Down, from));
        for (int i = 1; i <= DragSteps; i++) Plan(seconds * i / DragSteps, new(Mouse, PointerAction.Move, Vector2.Lerp(from, to, i / (float)DragSteps)));
        Leave(Mouse, to, seconds);
    }

    /// <summary>A finger leaves the screen; the mouse stays where it is.</summary>
    void Leave(int pointer, Vector2 place, float after)
    {
        Plan(after, new(pointer, PointerAction.Up, place));
        if (pointer == Finger) Plan(after, new(pointer, PointerAction.Gone, place));
    }

    void Plan(float after, Touch touch) => plan.Enqueue(touch, (Time.Elapsed + after, order++));

    readonly record struct Touch(int Pointer, PointerAction Action, Vector2 Place);
}
