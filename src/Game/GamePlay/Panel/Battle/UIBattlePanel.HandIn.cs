using ConfigData;
using Engine.Tweens;
using GamePlay.Battle;

namespace GamePlay.Panel;

// What the hero finds for a locked door is shown to him, and brought there before his eyes. The battle waits.
public sealed partial class UIBattlePanel
{
    const float RiseSeconds = 0.7f, RiseHeight = 1.8f, RiseScale = 1.2f;
    const float PanSeconds = 1, LookSeconds = 1, ReadSeconds = 2.5f;

    public void OnFlyHandInDrop(int itemId)
    {
        battleManager.HoldFor(this);
        Watch(true);
        BattleMoney.Data row = BattleMoney.Get(itemId)!;
        UIFlyMoneyItem icon = UIFlyRewardPanel.GetFlyItem();
        icon.SetIcon(row);
        SceneObject thing = icon.ItemObj!;
        thing.Position = ScreenSign.OfFind(playerUnit!);
        thing.LocalAngle = row.Rotate;
        thing.LocalScale = new(row.Scale);
        Tween.Move(thing, thing.Position + new Vector2(0, RiseHeight), RiseSeconds);
        Tween.Scale(thing, RiseScale * row.Scale, RiseSeconds).OnComplete(() =>
        {
            UIFlyRewardPanel.CacheFlyItem(icon);
            if (battleManager.inBattle) ShowHandIn(itemId);
        });
    }

    void ShowHandIn(int itemId)
    {
        MapHandIn point = battleManager.mapObj.goHandIn!;
        CameraFollow2D camera = battleManager.cameraFollow;
        Vector2 before = CameraFollow2D.ViewCenter;
        camera.Move(CameraFollow2D.FixScreenCenterInBounds(point.transCameraTarget.Position), PanSeconds, () => point.HandInMoney(itemId, GoBack), stay: true);

        void GoBack(bool noWait) => StartSingleTimer(noWait ? 0 : point.IsBossNext ? ReadSeconds : LookSeconds, () => camera.Move(before, PanSeconds, () =>
        {
            Watch(false);
            battleManager.LetGo(this);
        }));
    }

    /// <summary>The stick is out of sight, but the finger stays at it: whoever doesn't let go runs on afterwards.</summary>
    void Watch(bool isWatching)
    {
        goJoystickShow.SetActive(!isWatching);
        goNoClick.SetActive(isWatching);
    }
}
