using System.Globalization;
using Engine.UI;

namespace GamePlay.Battle;

/// <summary>
/// Tells a hero that he has been hurt, in another way than his own hits show: claws tear at him for a moment, and what he has lost stands beside
/// his bar.
/// </summary>
public sealed class HurtSign : Component
{
    const float ClawSeconds = 0.12f, NumberSeconds = 0.9f, FadeSeconds = 0.3f;
    const float PopSeconds = 0.12f, Pop = 0.35f, ClawScale = 0.43f;

    /// <summary>Seconds for which losses are added up: those of a longer time are no single blow.</summary>
    const float SumSeconds = 2;

    /// <summary>The least seconds between two changes of the number: nobody reads faster.</summary>
    const float WriteSeconds = 0.1f;

    public SceneObject goClaws = null!;
    public Text txtLost = null!;

    /// <summary>The distance from the unit's middle at which the claws appear.</summary>
    public float reach = 1.4f;

    /// <summary>What the loss covers; empty while there is none.</summary>
    public Vector4 Bounds => txtLost.IsAtWork ? txtLost.WorldBounds : default;

    float sinceTorn = ClawSeconds, time = NumberSeconds, sinceBegun, sinceWritten = WriteSeconds;
    int sum, written;

    /// <param name="lost">
    /// Hit points and shield, which are added up for a moment when blows follow closely. 0 when the hero's vehicle took the blow, and for opponents:
    /// theirs rise over their heads.
    /// </param>
    /// <param name="side">1 when it came from the right, -1 from the left.</param>
    public void Show(int lost, float side)
    {
        if (lost > 0)
        {
            if (time >= NumberSeconds || sinceBegun >= SumSeconds) (sum, sinceBegun) = (0, 0);
            sum += lost;
            time = 0;
        }
        sinceTorn = 0;
        goClaws.LocalPosition = new(side * reach, goClaws.LocalPosition.Y);
        goClaws.LocalScale = new Vector2(-side, 1) * ClawScale;
        goClaws.LocalAngle = Dice.Looks.Float(-20, 20);
        Refresh();
    }

    protected override void OnDisabled()
    {
        time = NumberSeconds;
        sinceTorn = ClawSeconds;
        Refresh();
    }

    protected override void OnFrame()
    {
        if (time >= NumberSeconds && sinceTorn >= ClawSeconds) return;
        time += Time.Delta;
        sinceBegun += Time.Delta;
        sinceTorn += Time.Delta;
        sinceWritten += Time.Delta;
        Refresh();
    }

    void Refresh()
    {
        if (sum != written && sinceWritten >= WriteSeconds)
        {
            (written, sinceWritten) = (sum, 0);
            Span<char> text = stackalloc char[12];
            text.TryWrite(CultureInfo.InvariantCulture, $"−{sum}", out int length);
            txtLost.SetContent(text[..length]);
        }
        goClaws.SetActive(sinceTorn < ClawSeconds);
        txtLost.Owner.SetActive(time < NumberSeconds);
        txtLost.Alpha = MathF.Min(1, (NumberSeconds - time) / FadeSeconds);
        float scale = 1 + Pop * MathF.Max(0, 1 - time / PopSeconds);
        txtLost.Owner.LocalScale = new(scale, scale);
    }
}
