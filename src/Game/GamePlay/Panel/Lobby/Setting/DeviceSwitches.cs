namespace GamePlay.Panel;

/// <summary>The buttons for sound, music and vibration, wherever a screen has them.</summary>
public sealed class DeviceSwitches
{
    readonly MButton btnSound, btnMusic, btnVibrate;

    public DeviceSwitches(ReferenceCollector parts)
    {
        btnSound = parts.GetComp<MButton>("btnSound", () => Switch(GameManager.SoundOpen = !GameManager.SoundOpen))!;
        btnMusic = parts.GetComp<MButton>("btnMusic", () => Switch(GameManager.MusicOpen = !GameManager.MusicOpen))!;
        btnVibrate = parts.GetComp<MButton>("btnVibrate", () => Switch(GameManager.VibrateOpen = !GameManager.VibrateOpen))!;
    }

    public void Refresh()
    {
        AudioMgr.Instance.MuteSound(!GameManager.SoundOpen);
        AudioMgr.Instance.MuteMusic(!GameManager.MusicOpen);
        AudioMgr.Instance.MuteVibrate(!GameManager.VibrateOpen);
        Show(btnSound, GameManager.SoundOpen);
        Show(btnMusic, GameManager.MusicOpen);
        Show(btnVibrate, GameManager.VibrateOpen);
    }

    void Switch(bool isOn)
    {
        Refresh();
        AudioMgr.Instance.PlaySound("ui_switch");
    }

    public static void Show(MButton button, bool isOn)
    {
        button.Owner.Find("root/open")!.SetActive(isOn);
        button.Owner.Find("root/close")!.SetActive(!isOn);
    }
}
