/*
 * Exposes the patrol's part of the power save data and derives its time limit. It belongs to the
 * same class as the power counters and shares their GetData object.
 */
using ConfigData;

namespace GamePlay.Manager;

// The patrol, which brings rewards by the hour while the player is away.
public sealed partial class PowerManager
{
    /// <summary>
    /// The setters of these three write to the data without calling Save, so a change that must
    /// last needs a Save after it.
    /// </summary>
    public int PatrolStartTime { get => GetData().patrolStartTime; set => GetData().patrolStartTime = value; }
    public int QuickPatrolTimes { get => GetData().quickPatrolTimes; set => GetData().quickPatrolTimes = value; }
    public bool PatrolUseCardSkin { get => GetData().patrolUseCardSkin; set => GetData().patrolUseCardSkin = value; }

    public void CheckFirstPatrolStart() { }
    public int GetPatrolMaxHours() => 0;
    /// <summary>
    /// Derived from the hours on each call, so the two limits cannot drift apart: 8 hours give
    /// 28800 seconds.
    /// </summary>
    public int GetPatrolMaxSeconds() => GetPatrolMaxHours() * 3600;
    public static ChapterTemplate.Data? GetChapterProperty(int lv) => null;
    public void PatrolGetClaimReward() { }
    public void PatrolGetQuickReward(int mul) { }
    public static (List<MoneyData> Moneys, List<StoneData> Stones) CalcChapterPatrolReward(int level, float delta, float rate, int mul) => ([], []);
    public bool HasPatrolRed() => false;
}
