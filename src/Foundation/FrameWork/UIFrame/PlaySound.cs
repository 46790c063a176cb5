namespace FrameWork;

/// <summary>The sounds of a panel that opens and closes.</summary>
public sealed class PlaySound : Component
{
    public string closeSoundName = "ui_close";
    public string openSoundName = "ui_tips";

    public void PlayOpen() => Play(openSoundName);
    public void PlayClose() => Play(closeSoundName);

    static void Play(string name)
    {
        if (name != "") AudioMgr.Instance.PlaySound(name, 1, false);
    }
}
