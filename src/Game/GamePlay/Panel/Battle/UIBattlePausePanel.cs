using GamePlay.Battle;

namespace GamePlay.Panel.Battle;

/// <summary>Holds the battle. Here the player can leave it, without any reward.</summary>
public sealed class UIBattlePausePanel : UIPanelBase
{
    MButton btnMusic = null!, btnSound = null!, btnVibrate = null!;

    public override string PrefabPath => "Battle/Pause/UIBattlePausePanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake()
    {
        btnMusic = MComponent.GetComp<MButton>("btnMusic", () => Switch(GameManager.MusicOpen = !GameManager.MusicOpen))!;
        btnSound = MComponent.GetComp<MButton>("btnSound", () => Switch(GameManager.SoundOpen = !GameManager.SoundOpen))!;
        btnVibrate = MComponent.GetComp<MButton>("btnVibrate", () => Switch(GameManager.VibrateOpen = !GameManager.VibrateOpen))!;
        MComponent.GetComp<MButton>("btnExit", OnClickExit);
        MComponent.GetComp<MButton>("btnContinue", OnClickContinue);
        MComponent.GetComp<MButton>("goMask", OnClickContinue);
    }

    public override void OnOpen(object[] args)
    {
        BattleManager.Instance.Pause();
        Refresh();
    }

    public override void OnClose() { }

    void Refresh()
    {
        AudioMgr.Instance.MuteSound(!GameManager.SoundOpen);
        AudioMgr.Instance.MuteMusic(!GameManager.MusicOpen);
        AudioMgr.Instance.MuteVibrate(!GameManager.VibrateOpen);
        Show(btnSound, GameManager.SoundOpen);
        Show(btnMusic, GameManager.MusicOpen);
        Show(btnVibrate, GameManager.VibrateOpen);
    }

    static void Show(MButton button, bool isOn)
    {
        button.Owner.Find("root/open")!.SetActive(isOn);
        button.Owner.Find("root/close")!.SetActive(!isOn);
    }

    void Switch(bool isOn)
    {
        Refresh();
        AudioMgr.Instance.PlaySound("ui_switch");
    }

    void OnClickContinue()
    {
        BattleManager.Instance.Resume();
        CloseSelfPanel();
    }

    void OnClickExit()
    {
        if (BattleManager.Instance is { inBattle: true } battle)
        {
            SDKManager.TriggerInterstitial(InterstitialType.GameFinish, static _ => { });
            SDKManager.Track("exit");
            battle.ExitBattle();
        }
        CloseSelfPanel();
    }
}
