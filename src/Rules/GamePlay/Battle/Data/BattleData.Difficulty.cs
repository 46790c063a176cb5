using System.Globalization;
using ConfigData;

namespace GamePlay.Battle;

// How tough the chapter's enemies are for this player.
public sealed partial class BattleData
{
    /// <summary>The chapter's difficulty, a copy where something has changed it.</summary>
    public CDiff.Data? cDiffConfig;

    /// <summary>Tells a developer how the difficulty came about.</summary>
    public string DiffDebugInfo = "";

    /// <summary>The factor of all enemies' hit points.</summary>
    public float DynamicMultiplier = 1;

    /// <summary>Takes the chapter's row. It gets easier after many defeats, and may differ for players who have paid for anything.</summary>
    void ChooseDifficulty()
    {
        string table = ABConfig.chapterDiff.GetDiffName();
        cDiffConfig = CDiff.ExistClass(table) && CDiff.ExistClassRow(table, ChapterId) ? CDiff.Get(table, ChapterId) : null;
        DLog.LogFormat("Difficulty table {0}", table);
        if (BattleType != EBattleType.PVE) return;
        float basic = cDiffConfig?.MstHpMultiplier ?? 1;
        float dynamic = ABConfig.chapterDynamicDifficulty.GetDynamicMultiplier(ChapterId);
        if (dynamic < 1) Multiply(dynamic);
        float iap = ABConfig.diffIap.GetHpMultiplier(ChapterId);
        bool isIapApplied = !IsOne(iap);
        if (isIapApplied) Multiply(iap);
        DynamicMultiplier = cDiffConfig?.MstHpMultiplier ?? 1;
        DiffDebugInfo = Describe(table, basic, dynamic, iap, isIapApplied);
    }

    void Multiply(float factor)
    {
        cDiffConfig = CDiff.Copy(cDiffConfig) ?? new() { Id = ChapterId, MstHpMultiplier = 1 };
        cDiffConfig.MstHpMultiplier *= factor;
    }

    string Describe(string table, float basic, float dynamic, float iap, bool isIapApplied)
    {
        int start = ChapterManager.Instance.DiffIapChapterId;
        return string.Create(CultureInfo.InvariantCulture, $"难度初始值(基础 {table}) = {basic:0.###}\nMstHpMultiplier = {basic:0.###}")
            + (dynamic < 1 ? string.Create(CultureInfo.InvariantCulture, $" × 动态难度 {dynamic:0.###}") : "")
            + (isIapApplied ? string.Create(CultureInfo.InvariantCulture, $" × Iap难度 {iap:0.###}") : "")
            + string.Create(CultureInfo.InvariantCulture, $"""

                动态难度AB Open={ABConfig.chapterDynamicDifficulty.Open},连续失败={ChapterManager.Instance.GetChapterFailCount(ChapterId)},系数={dynamic:0.###}
                Iap难度AB Open={ABConfig.diffIap.Open},起点={start},差值={ChapterId - start},{(RewardVideoManager.Instance.AnyIAP ? "Iap" : "NoIap")}列,系数={iap:0.###}
                难度结果值 MstHpMultiplier = {cDiffConfig?.MstHpMultiplier ?? 0:0.###}
                """);
    }

    static bool IsOne(float factor) => MathF.Abs(1 - factor) < 0.000001f * MathF.Max(MathF.Abs(factor), 1);
}
