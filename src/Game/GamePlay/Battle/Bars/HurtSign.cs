using System.Globalization;
using Engine.UI;

namespace GamePlay.Battle;

/// <summary>Tells a hero that he has been hurt, in another way than his own hits show: claws tear at him for a moment, and what he has lost stands beside his bar.</summary>
public sealed class HurtSign : Component
{
    const float ClawSeconds = 0.12f, NumberSeconds = 0.9f, FadeSeconds = 0.3f;
    const float PopSeconds = 0.12f, Pop = 0.35f;

    public SceneObject goClaws = null!;
    public Text txtLost = null!;

    /// <summary>So far from his middle the claws come at him.</summary>
    public float reach = 0.7f;

    float time = NumberSeconds;
    int sum;

    /// <param name="lost">Hit points and shield. Losses that follow closely are added up.</param>
    /// <param name="side">1 when it came from the right, -1 from the left.</param>
    public void Show(int lost, float side)
    {
        sum = time < NumberSeconds ? sum + lost : lost;
        time = 0;
        txtLost.Content = string.Create(CultureInfo.InvariantCulture, $"−{sum}");
        goClaws.LocalPosition = new(side * reach, goClaws.LocalPosition.Y);
        goClaws.LocalScale = new(-side, 1);
        goClaws.LocalAngle = Dice.Looks.Float(-20, 20);
        Refresh();
    }

    protected override void OnDisabled()
    {
        time = NumberSeconds;
        Refresh();
    }

    protected override void OnFrame()
    {
        if (time >= NumberSeconds) return;
        time += Time.Delta;
        Refresh();
    }

    void Refresh()
    {
        goClaws.SetActive(time < ClawSeconds);
        txtLost.Owner.SetActive(time < NumberSeconds);
        txtLost.Alpha = MathF.Min(1, (NumberSeconds - time) / FadeSeconds);
        float scale = 1 + Pop * MathF.Max(0, 1 - time / PopSeconds);
        txtLost.Owner.LocalScale = new(scale, scale);
    }
}
