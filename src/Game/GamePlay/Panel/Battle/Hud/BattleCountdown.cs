using System.Globalization;
using Engine.Tweens;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Counts seconds of battle time down to nothing. Each number pulses, and the last ones may be heard.</summary>
sealed class BattleCountdown(SceneObject group, Text text, string debugKey, int heardSeconds = 0)
{
    Tween pulse;
    BattleTimer? timer;
    int seconds;

    public void Start(int from)
    {
        Stop();
        group.SetActive(true);
        seconds = from;
        Show();
        timer = BattleTimerMgr.AddLoopTimer(1, Tick, debugKey: debugKey);
    }

    public void Stop()
    {
        timer?.Destroy();
        timer = null;
        group.SetActive(false);
    }

    /// <summary>Hides or shows it while it counts on.</summary>
    public void SetActive(bool isActive) => group.SetActive(isActive && timer != null);

    public void SetSpeed(float speed) => pulse.Speed(speed);

    void Tick()
    {
        seconds--;
        Show();
        if (seconds > 0 && seconds <= heardSeconds && group.IsOn) AudioMgr.Instance.PlaySound("countdown");
        if (seconds < 1) Stop();
    }

    void Show()
    {
        text.Content = seconds.ToString(CultureInfo.InvariantCulture);
        pulse.Kill();
        pulse = Tween.Sequence(text.Owner).Then(Tween.Scale(text.Owner, 1.4f, 0.2f)).Then(Tween.Scale(text.Owner, 1, 0.2f)).Speed(BattleManager.Instance.data.Speed);
    }
}
