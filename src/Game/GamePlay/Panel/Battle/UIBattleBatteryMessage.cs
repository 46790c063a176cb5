using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Asks whether to fly home with full batteries. Who opens it himself sees the landing place that he would miss.</summary>
public sealed class UIBattleBatteryMessage : UIMessageBox
{
    [Child] SceneObject goBattery = null!, goExtraction = null!;
    [Child] RawImage imgExtraction = null!;

    public override string PrefabPath => "Battle/Battery/UIBattleBatteryMessage";
    public override bool HoldsBattle => true;

    public static new void Open(UIMessageBoxItem.OpenData openData) => UIManager.Instance.OpenPanelSync<UIBattleBatteryMessage>(openData);

    public override void OnOpen(object[] args)
    {
        base.OnOpen(args);
        // Only the question that comes by itself can be switched off.
        bool isAutomatic = ((UIMessageBoxItem.OpenData)args[0]).hasToggle;
        goBattery.SetActive(isAutomatic);
        goExtraction.SetActive(!isAutomatic);
        if (isAutomatic) return;
        CameraExtraction film = BattleManager.Instance.mapObj.cameraExtraction;
        film.Owner.SetActive(true);
        imgExtraction.Texture = film.texture;
    }

    public override void OnClose()
    {
        base.OnClose();
        imgExtraction.Texture = null;
        if (BattleManager.Instance.mapObj.Exists()) BattleManager.Instance.mapObj.cameraExtraction.Owner.SetActive(false);
    }
}
