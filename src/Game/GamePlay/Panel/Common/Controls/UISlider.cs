/*
 * Remembers the last value set as the start of the next glide; every tween step goes through
 * SetValue, so a glide that is cut short continues from where it stood.
 */
using Engine.Tweens;
using Engine.UI.Controls;

namespace GamePlay.Panel;

/// <summary>A bar that can glide to its next value.</summary>
public sealed class UISlider : UIItemBase
{
    public Slider Comp { get; private set; } = null!;
    public float LastValue { get; private set; }

    public override void Awake() => Comp = uiObj!.Get<Slider>()!;

    public void SetValue(float value) => Comp.Value = LastValue = value;

    public void ChangeValue(float toValue, float duration, Action? onComplete = null)
    {
        Tween.Kill(Comp);
        Tween.Value(Comp, LastValue, toValue, duration, SetValue).OnComplete(onComplete);
    }
}
