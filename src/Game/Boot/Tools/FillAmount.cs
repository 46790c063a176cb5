using Engine.Drawing;
using Engine.Input;

namespace Boot.Tools;

/// <summary>For trying out pictures that fill: the arrow keys change how much of the sprite on this object shows.</summary>
public sealed class FillAmount : Component
{
    const float Step = 0.1f;

    SpriteRenderer sprite = null!;
    float amount;

    protected override void OnCreated() => sprite = Get<SpriteRenderer>()!;

    protected override void OnFrame()
    {
        float step = Device.WentDown(Key.Right) ? Step : Device.WentDown(Key.Left) ? -Step : 0;
        sprite.FillAmount = amount = Math.Clamp(amount + step, 0, 1);
    }
}
