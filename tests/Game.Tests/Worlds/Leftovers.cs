using System.Collections;
using System.Reflection;

namespace Game.Tests.Worlds;

/// <summary>How much there is of whatever a battle could forget.</summary>
static class Leftovers
{
    public static string Count()
    {
        // What is due with the next frame isn't forgotten: the game may be about to save.
        int timers = ((List<Timer>)Read(typeof(TimerMgr), "activeTimerList", TimerMgr.Instance)).Count(static timer => timer.repeatInterval > 0);
        int pools = ((IDictionary)Read(typeof(PoolManager), "battlePoolDic")).Count, pooled = ((IDictionary)Read(typeof(PoolManager), "createdFromDic")).Count;
        int objects = Scenes.All.Sum(scene => scene.Roots.Sum(Count));
        return $"{CountReceivers()} receivers, {timers} timers, {pools} pools with {pooled} objects out, {objects} objects";
    }

    /// <summary>By message.</summary>
    public static string CountReceivers() => string.Join(' ', ((Dictionary<int, MessageSender>)Read(typeof(MessageCenter), "senderList")).OrderBy(one => one.Key)
        .Select(one => (Message: one.Key, Count: ((Delegate?)Read(typeof(MessageSender), "receiver", one.Value))?.GetInvocationList().Length ?? 0))
        .Where(one => one.Count > 0));

    public static object Read(Type type, string field, object? owner = null) =>
        type.GetField(field, BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static)!.GetValue(owner)!;

    static int Count(SceneObject thing) => 1 + thing.Children.Sum(Count);
}
