using Engine.Animation;
using Engine.Tweens;
using Engine.UI;
using Engine.UI.Controls;

namespace GamePlay.Panel;

/// <summary>A boss's life as a bar in two halves: the lower one empties after the upper one. A change takes the same time however large it is.</summary>
sealed class BossBar(float playTime, float delay)
{
    UIRect owner = null!;
    Slider up = null!, down = null!;
    Tween tween;
    float shown;

    public void Bind(UIRect owner, Slider up, Slider down) => (this.owner, this.up, this.down) = (owner, up, down);

    public void Set(float life)
    {
        tween.Kill();
        Show(life);
    }

    public void GoTo(float life)
    {
        tween.Kill();
        tween = Tween.Value(owner, shown, life, playTime, Show).Ease(Ease.Linear).Delay(delay);
    }

    void Show(float life)
    {
        shown = life;
        up.Value = life * 2;
        down.Value = life * 2 - 1;
    }
}
