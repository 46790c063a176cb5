using GamePlay.Battle;
using GamePlay.Guide.Base;

namespace GamePlay.Panel;

/// <summary>Steps that tutorials on a battle's map are made of.</summary>
static class MapSteps
{
    static MapObj Map => BattleManager.Instance.mapObj;

    public static GuideStep Show(GuideConst.MapGuidePoint point) => new GuideStep_RunTask(() => Map.GetGuidePoint(point)?.SetActive(true));
    public static GuideStep Hide(GuideConst.MapGuidePoint point) => new GuideStep_RunTask(() => Map.GetGuidePoint(point)?.SetActive(false));

    /// <summary>Waits until the player has come into a room.</summary>
    public static GuideStep WaitRoom(int room) => WaitNumber(MessageConst.UnlockRoom, room, () => IsOpen(room));

    /// <summary>Waits until something on the map tells its number.</summary>
    public static GuideStep WaitNumber(int messageId, int number, Func<bool>? hasHappened = null) =>
        new GuideStep_WaitMessage(messageId, args => (int)args[0] == number) { hasHappened = hasHappened };

    public static bool IsOpen(int room) => Map.GetRoom(room) is { IsUnlock: true };
    public static bool IsUnlocked(int block) => Map.GetMapBlock(block) is { IsUnlock: true };
}
