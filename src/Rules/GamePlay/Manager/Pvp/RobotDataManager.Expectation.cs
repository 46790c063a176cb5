using ConfigData;

namespace GamePlay.Manager;

// How strong the opponents of the next match are. Who has won or lost against expectation meets others of their own kind.
public sealed partial class RobotDataManager
{
    const int None = -1;

    /// <summary>The template after a surprising defeat.</summary>
    const int EasyTemplate = 2;

    /// <summary>The template after a surprising win.</summary>
    const int HardTemplate = 4;

    /// <summary>The row of the beginners' odds that holds for the next match: it moves on with each match that ends as expected.</summary>
    public int PvpVirtual { get; private set; } = 1;

    /// <summary>The row of the odds for everybody who is through with the beginners'. Only the developers' simulation changes it.</summary>
    public int PvpDayCount { get; set; } = 1;

    /// <summary>The group that the next match must have; -1 for any.</summary>
    public int NextId { get; private set; } = None;

    /// <summary>The length of the running streak, and whether it is one of wins.</summary>
    public int RepeatCount { get; private set; }
    public bool RepeateState { get; private set; }

    /// <summary>The trophies that the last match has brought or cost.</summary>
    public int LastChange { get; private set; }

    /// <summary>The trophies that a match costs who leaves it or falls first, as a negative number.</summary>
    public static int PriceOfDefeat => GetChange(0);

    public int GetDiffGroupId() => NextId > 0 ? NextId : DrawGroup(Dice.Play.Int(1, PvpDiffTemplate.Count + 1));

    /// <summary>
    /// What a match changes: between the last place and the first, each opponent whom the player has outlived counts the same. Nobody has less than
    /// none.
    /// </summary>
    /// <param name="outlived">The share of the opponents who fell before him.</param>
    public static int GetChange(float outlived) =>
        Math.Max(-AccountManager.Instance.Score, (int)MathF.Round(float.Lerp(Constants.PVP_FAIL_SCORE, Constants.PVP_WIN_SCORE, outlived)));

    /// <summary>A match is over: counts its trophies, and decides about the next one.</summary>
    public void CheckExpect(bool battleResult, float outlived = 0)
    {
        CountScore(battleResult, outlived);
        RepeatCount = battleResult == RepeateState ? RepeatCount + 1 : 1;
        RepeateState = battleResult;
        if (ExpectBattleResult(battleResult) == battleResult)
        {
            DLog.Log(battleResult ? "预测正确=>预测胜利且胜利了" : "预测正确=>预测失败且失败了");
            PvpVirtual++;
            NextId = None;
        }
        else
        {
            DLog.Log(battleResult ? "预测错误=>预测失败但是胜利了" : "预测错误=>预测胜利但是失败了");
            NextId = DrawGroup(battleResult ? HardTemplate : EasyTemplate);
        }
    }

    /// <summary>
    /// Draws whether the player was expected to win. For who is through with the beginners' odds a defeat in the first match of a day is always a surprise,
    /// and so is a match that makes a streak too long: the next opponents are of another kind then.
    /// </summary>
    bool ExpectBattleResult(bool battleResult)
    {
        if (PvpVirtual <= PvpWinRate1.Count) return CommonUtils.CheckRatio(PvpWinRate1.Get(PvpVirtual)?.WinRate ?? 0);
        if (!PvpWinRate2.Exist(PvpDayCount)) return CommonUtils.CheckRatio(0);
        PvpWinRate2.Data row = PvpWinRate2.Get(PvpDayCount)!;
        if (!battleResult && PvpCount == 1)
        {
            DLog.Log("由于今天第一场战斗失败了,所以强制预期胜利");
            return true;
        }
        if (battleResult && RepeatCount >= row.MaxWin)
        {
            DLog.Log($"玩家连胜{RepeatCount}场,所以强制预期战斗失败");
            return false;
        }
        if (!battleResult && RepeatCount >= row.MaxLose)
        {
            DLog.Log($"玩家连败{RepeatCount}场,所以强制预期战斗胜利");
            return true;
        }
        return CommonUtils.CheckRatio(row.WinRate);
    }

    /// <summary>Counts the score of a match. What the player has won for the fund stays.</summary>
    void CountScore(bool isWin, float outlived)
    {
        LastChange = GetChange(isWin ? 1 : outlived);
        AccountManager.Instance.Score += LastChange;
        if (isWin) Score += Constants.PVP_WIN_SCORE;
    }

    static int DrawGroup(int template)
    {
        int[] groups = PvpDiffTemplate.Get(template)!.GroupIds;
        return groups[Dice.Play.Int(0, groups.Length)];
    }
}
