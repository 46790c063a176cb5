namespace GamePlay.Panel;

/// <summary>A feature that ends: its button counts down the time that is left.</summary>
public abstract class UIMainTimedBtn : UIMainBtn
{
    CountDownTimer? timer;

    /// <summary>Tells whether the timer, which comes from a pool, is still this button's.</summary>
    int use;

    public override void Refresh()
    {
        base.Refresh();
        if (timer?.ReIdx == use) timer.Destroy();
        timer = null;
        if (GetSeconds() is not { } left) return;
        int seconds = (int)left;
        RefreshTimeTxt(seconds);
        timer = StartCountDownTimer(seconds, Tick);
        use = timer?.ReIdx ?? 0;
    }

    public void RefreshTimeTxt(int seconds) => txtBtn1.Content = Utils.RefreshTimeTxt(seconds);

    /// <summary>What is over goes from the lobby. The machine may have slept through the end.</summary>
    void Tick(int seconds)
    {
        if (seconds > 0) RefreshTimeTxt(seconds);
        else Refresh();
    }

    /// <summary>The time that is left; null when none is shown. Also shows and hides the text where that matters.</summary>
    protected abstract long? GetSeconds();
}
