using Engine.Drawing;
using Engine.Tweens;
using Engine.UI;
using Engine.UI.Controls;

namespace GamePlay;

/// <summary>Small movements on screens.</summary>
public static partial class Utils
{
    /// <summary>Does nothing for some seconds: give it something to do on completion.</summary>
    public static Tween DoWait(float duration) => Tween.Wait(null, duration);

    /// <summary>Lets a slider glide to a value; back to nothing is always quick.</summary>
    public static void SliderTween(Slider slider, float targetValue, float duration)
    {
        Tween.Kill(slider);
        Tween.Value(slider, slider.Value, targetValue, targetValue <= 0 ? 0.1f : duration, value => slider.Value = value);
    }

    public static void UpdateGray(Button target, bool isGray) => target.Get<UIGray>()?.UpdateStatus(isGray);

    /// <summary>Lets an icon with a tail of light fly to the middle of a rectangle.</summary>
    /// <returns>The flying object, which can still be changed before it shows; null when there is no such template.</returns>
    public static SceneObject? PlayLinerFlyStoneAnim(string path, Sprite sp, Vector2 startPos, UIRect rectTarget, UIRect root, Action? OneFlyComplete)
    {
        Vector4 area = rectTarget.BoundsIn(root.Owner, true);
        if (PoolManager.Get(path, EPoolType.Main) is not { } icon) return null;
        icon.SetActive(false);
        icon.SetParent(root.Owner, false);
        icon.LocalPosition = startPos;
        icon.LocalScale = Vector2.One;
        icon.Children[1].Get<Image>()!.Sprite = sp;
        ParticleSystem? tail = icon.Children[0].Get<ParticleSystem>();
        tail?.Clear();
        icon.SetActive(true);
        tail?.Play();
        Tween.MoveLocal(icon, new((area.X + area.Z) / 2, (area.Y + area.W) / 2), 0.75f).Ease(Engine.Animation.Ease.Linear).OnComplete(() =>
        {
            OneFlyComplete?.Invoke();
            PoolManager.Release(icon);
        });
        return icon;
    }
}
