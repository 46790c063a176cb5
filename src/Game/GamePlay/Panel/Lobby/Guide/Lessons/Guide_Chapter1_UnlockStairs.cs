using GamePlay.Battle;
using GamePlay.Guide.Base;
using static GamePlay.Panel.MapSteps;
using MapGuidePoint = GuideConst.MapGuidePoint;

namespace GamePlay.Panel;

/// <summary>Points out the bars over the first chapter's ladder, once the player can pay for them.</summary>
public sealed class Guide_Chapter1_UnlockStairs : GuideBase
{
    const int Barrier = 51;
    const int Room = 3;

    public override GuideConst.GuideId GuideId => GuideConst.GuideId.Chapter1UnlockStairs;

    public override bool CheckStart() => BattleManager.Instance is { inBattle: true, data.ChapterId: 1 };

    public override List<GuideStep> SetStepList() =>
    [
        new GuideStep_HideSkip(),
        WaitRoom(Room),
        Show(MapGuidePoint.Chapter1UnlockDoor),
        new GuideStep_WaitMessage(MessageConst.RefreshBattleSilver, static args => CanPay((int)args[0])),
        new GuideStep_RunTask(PointAtBarrier),
        WaitNumber(MessageConst.BattleBlockUnlockFinish, Barrier, static () => IsUnlocked(Barrier)),
        Hide(MapGuidePoint.Chapter1UnlockStairs),
        new GuideStep_MarkFinish(),
    ];

    static bool CanPay(int silver)
    {
        DLog.Log(silver);
        return silver >= MapBlock.GetBlockConfig(BattleManager.Instance.data.MapId, Barrier)!.UnlockArg[1];
    }

    /// <summary>Many have paid before they come to the room behind.</summary>
    static void PointAtBarrier()
    {
        if (!IsUnlocked(Barrier)) BattleManager.Instance.mapObj.GetGuidePoint(MapGuidePoint.Chapter1UnlockStairs)?.SetActive(true);
    }
}
