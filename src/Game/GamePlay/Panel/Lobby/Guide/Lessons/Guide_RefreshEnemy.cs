using ConfigData;
using GamePlay.Battle;
using GamePlay.Guide.Base;
using static GamePlay.Panel.MapSteps;
using MapGuidePoint = GuideConst.MapGuidePoint;

namespace GamePlay.Panel;

/// <summary>
/// The first battle: how to move, then from room to room what to do there, a crowd on the player's heels, and the ship. Whoever runs
/// ahead is shown the next thing, not the last.
/// </summary>
public sealed class Guide_RefreshEnemy : GuideBase
{
    const int Door = 2;
    const int Locker = 1, Chest = 2;
    const int LockerRoom = 3, ChestRoom = 4, UpperFloor = 5, SurvivorRoom = 7, LastRoom = 8;

    const string WaveTable = "WaveTemplate0";
    const int FirstWave = 101, LastWave = 110;

    /// <summary>The part of the hit points that the hero has lost when he arrives.</summary>
    const float Wound = 0.2f;

    /// <summary>The way that the stick is dragged, in the direction in which the road goes on.</summary>
    const float DragX = 216;

    public override GuideConst.GuideId GuideId => GuideConst.GuideId.RefreshEnemy;

    static BattleManager Battle => BattleManager.Instance;

    public override bool CheckStart() => BattleManager.Instance is { inBattle: true, data.ChapterId: 0 } battle && battle.units?.GetPlayerChar() != null;

    public override List<GuideStep> SetStepList()
    {
        DLog.Log("Start Guide [RefreshEnemy]");
        return [.. Move(), .. Open(), .. BeFollowed(), .. FlyHome()];
    }

    public override void OnClear()
    {
        MessageCenter.UnRegister(MessageConst.UnlockRoom, unlockRoom);
        Battle?.LetGo(this); // the game may end in the middle of it
    }

    GuideStep[] Move() =>
    [
        new GuideStep_HideSkip(),
        new GuideStep_RunTask(static () => MessageCenter.Broadcast(MessageConst.FixDoorNotAllow, MessageCenter.NoArgs)),
        new GuideStep_RunTask(WoundHero),
        new GuideStep_WaitPanelOpen(typeof(UIBattlePanel)),
        new GuideStep_RunTask(() => Battle.HoldFor(this)),
        new GuideStep_WaitTime(0.3f, false),
        new GuideStep_MoveJoystick(typeof(UIBattlePanel), GuideConst.BattleMove, "GuideMove", DragX, 0),
        new GuideStep_HideAll(),
        new GuideStep_RunTask(() => Battle.LetGo(this)),
    ];

    /// <summary>A locker, a door that costs silver, a chest, a ladder.</summary>
    static GuideStep[] Open() =>
    [
        WaitRoom(LockerRoom),
        Show(MapGuidePoint.SearchPoint1),
        WaitNumber(MessageConst.BattleSearchPointFinish, Locker, static () => IsSearched(Locker)),
        Hide(MapGuidePoint.SearchPoint1),
        Show(MapGuidePoint.UnlockDoor),
        WaitNumber(MessageConst.BattleDoorUnlockFinish, Door, static () => IsUnlocked(Door)),
        Hide(MapGuidePoint.UnlockDoor),
        WaitRoom(ChestRoom),
        Show(MapGuidePoint.SearchPoint2),
        new GuideStep_RunTask(static () => MessageCenter.Register(MessageConst.UnlockRoom, unlockRoom)),
        WaitNumber(MessageConst.BattleSearchPointFinish, Chest, static () => IsSearched(Chest)),
        Hide(MapGuidePoint.SearchPoint2),
        new GuideStep_RunTask(PointUpstairs),
        WaitNumber(MessageConst.UnlockRoom, UpperFloor),
        Hide(MapGuidePoint.UnlockStairs),
    ];

    static GuideStep[] BeFollowed() =>
    [
        Show(MapGuidePoint.DefenseDoor),
        new GuideStep_RunTask(SendWaves),
        new GuideStep_AllowOperate(),
        new GuideStep_WaitTime(1, true),
        LookAt(MapGuidePoint.CameraLock1),
        new GuideStep_WaitTime(1, true),
        new GuideStep_TipsShow(Utils.GetLanguage("Guide11"), 0),
        new GuideStep_WaitTime(4, true),
        new GuideStep_RunTask(Battle.cameraFollow.ResetTarget),
        new GuideStep_WaitTime(0.5f, true),
        new GuideStep_TipsHide(),
        .. Enumerable.Range(0, 5).Select(static _ => new GuideStep_WaitMessage(MessageConst.BattleUnitDead, static _ => true) { hasHappened = HasGoneOn }),
        LookAt(MapGuidePoint.CameraLock2, HasGoneOn),
        new GuideStep_WaitTime(1, true) { hasHappened = HasGoneOn },
        new GuideStep_TipsShow(Utils.GetLanguage("Guide12"), -150) { hasHappened = HasGoneOn },
        new GuideStep_WaitTime(3, true) { hasHappened = HasGoneOn },
        new GuideStep_TipsHide(),
        new GuideStep_RunTask(Battle.cameraFollow.ResetTarget),
    ];

    static GuideStep[] FlyHome() =>
    [
        WaitRoom(SurvivorRoom),
        Show(MapGuidePoint.Survivor1),
        WaitRoom(LastRoom),
        new GuideStep_TipsShow(Utils.GetLanguage("Guide15"), -150),
        new GuideStep_WaitTime(3, true),
        new GuideStep_TipsHide(),
        new GuideStep_WaitMessage(MessageConst.ExtractionArriveGuideFinish, static _ => true),
        new GuideStep_MarkFinish(),
    ];

    static GuideStep LookAt(MapGuidePoint point, Func<bool>? hasHappened = null) =>
        new GuideStep_RunTask(() => Battle.cameraFollow.ChangeTarget(Battle.mapObj.GetGuidePoint(point)!, 2)) { hasHappened = hasHappened };

    /// <summary>Whether the player has left the crowd behind: the next thing is before his eyes.</summary>
    static bool HasGoneOn() => IsOpen(SurvivorRoom);

    static bool IsSearched(int point) => Battle.mapObj.GetSearchPointById(point) is { DropCount: > 0 };

    /// <summary>Wounds the hero a little: the player knows what the bar of health is for before it matters.</summary>
    static void WoundHero()
    {
        if (Battle?.units?.GetPlayerChar() is not { } hero) return;
        hero.ModResource(new(-(int)MathF.Round(hero.resource.hp * Wound), 0));
    }

    static void PointUpstairs()
    {
        if (!IsOpen(UpperFloor)) Battle.mapObj.GetGuidePoint(MapGuidePoint.UnlockStairs)?.SetActive(true);
        else Tell(1, MessageConst.UnlockRoom, UpperFloor);
    }

    static void SendWaves()
    {
        for (int id = FirstWave; id <= LastWave; id++)
        {
            WaveTemplate.Data row = WaveTemplate.Get(WaveTable, id)!;
            BattleTimerMgr.AddSingleTimer(row.Time, () => MessageCenter.Broadcast(MessageConst.BattleGenEnemy, [row]));
        }
    }

    /// <summary>Whoever goes upstairs without the chest has found the way by himself.</summary>
    static void unlockRoom(object[] args)
    {
        if ((int)args[0] != UpperFloor) return;
        MessageCenter.UnRegister(MessageConst.UnlockRoom, unlockRoom);
        Tell(1, MessageConst.BattleSearchPointFinish, Chest);
        Tell(1, MessageConst.UnlockRoom, UpperFloor);
        Tell(2, MessageConst.UnlockRoom, UpperFloor);
    }

    /// <summary>Lets a step go on that waits for something on the map: the player has got there without it.</summary>
    static void Tell(float seconds, int messageId, int number) => BattleTimerMgr.AddSingleTimer(seconds, () => MessageCenter.Broadcast(messageId, [number]));
}
