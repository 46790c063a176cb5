/*
 * Flips the sound, music and vibration flags in GameManager and draws each button to match. A
 * click changes its flag, then Switch applies and redraws all three; the owning screen calls
 * Refresh when it opens.
 */
namespace GamePlay.Panel;

/// <summary>The buttons for sound, music and the shaking of the screen, wherever a screen has them.</summary>
public sealed class DeviceSwitches : UIItemBase
{
    [Child] MButton btnSound = null!, btnMusic = null!, btnVibrate = null!;

    public override void Awake()
    {
        // The assignment is evaluated as the argument, so the flag has already changed when Switch
        // starts.
        BindClick(btnSound, () => Switch(GameManager.SoundOpen = !GameManager.SoundOpen));
        BindClick(btnMusic, () => Switch(GameManager.MusicOpen = !GameManager.MusicOpen));
        BindClick(btnVibrate, () => Switch(GameManager.VibrateOpen = !GameManager.VibrateOpen));
    }

    public override void Refresh()
    {
        GameManager.ApplySwitches();
        Show(btnSound, GameManager.SoundOpen);
        Show(btnMusic, GameManager.MusicOpen);
        Show(btnVibrate, GameManager.VibrateOpen);
    }

    void Switch(bool isOn)
    {
        // Applied before the click sound is played, so the sound comes under the new setting.
        Refresh();
        AudioMgr.Instance.PlaySound("ui_switch");
    }

    /// <summary>
    /// The button needs both children, of which one is active at a time.
    /// </summary>
    public static void Show(MButton button, bool isOn)
    {
        button.Owner.Find("root/open")!.SetActive(isOn);
        button.Owner.Find("root/close")!.SetActive(!isOn);
    }
}
