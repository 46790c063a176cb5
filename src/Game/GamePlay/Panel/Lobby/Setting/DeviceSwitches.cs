namespace GamePlay.Panel;

/// <summary>The buttons for sound and music, wherever a screen has them. Nothing here could vibrate.</summary>
public sealed class DeviceSwitches : UIItemBase
{
    [Child] MButton btnSound = null!, btnMusic = null!;

    public override void Awake()
    {
        BindClick(btnSound, () => Switch(GameManager.SoundOpen = !GameManager.SoundOpen));
        BindClick(btnMusic, () => Switch(GameManager.MusicOpen = !GameManager.MusicOpen));
    }

    public override void Refresh()
    {
        GameManager.ApplySwitches();
        Show(btnSound, GameManager.SoundOpen);
        Show(btnMusic, GameManager.MusicOpen);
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
