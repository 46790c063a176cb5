using ConfigData;
using Engine.Tweens;
using Engine.UI;

namespace GamePlay.Panel;

// The bar of the event's fund: shells from the board fly there, and so many of them bring its next reward.
public sealed partial class UIDiceGame
{
    /// <summary>Seconds until the shells have arrived, and the bar moves.</summary>
    const float FlightTime = 1.3f;

    const float CountTime = 0.3f, PulseTime = 0.2f, Pulse = 1.1f, ShellScale = 0.7f;

    [Child] Text txtFundProgress = null!;
    [Child] Image sliderFund = null!;
    [Child] SceneObject targetShell = null!;
    int lastShellNum;

    /// <summary>How many shells the reward takes whose bar is shown.</summary>
    int lastCount;

    void RefreshFund(bool isInit)
    {
        int shells = MoneyManager.Instance.GetMoneyNum(MoneyType.Shell), goal = GetFundProgressMax(shells);
        if (isInit || shells < lastShellNum) ShowFund(shells, goal);
        else if (shells > lastShellNum)
        {
            (int from, int before) = (lastShellNum, lastCount);
            Tween.Kill(sliderFund);
            Tween way = Tween.Sequence(sliderFund).Then(Tween.Wait(null, FlightTime));
            if (goal != before)
            {
                // The reward is reached: the bar fills, and begins anew for the next one.
                way = way.Then(CountTo(from, before, before));
                from = 0;
            }
            way.Then(CountTo(from, shells, goal));
        }
        (lastShellNum, lastCount) = (shells, goal);

        Tween CountTo(int from, int to, int of) => Tween.Count(null, from, to, CountTime, num => ShowFund(num, of));
    }

    /// <summary>The shells for the next reward, or for the last one.</summary>
    static int GetFundProgressMax(int shells)
    {
        int goal = 0;
        foreach (Structure.LevelPass row in LevelPassManager.Instance.GetLevelPass(DiceGameManager.LEVEL_PASS_IDS))
        {
            PassPoint.Data step = row.passPoints![DiceGameManager.LEVEL_PASS_IDS[0]];
            goal = step.Point;
            if (goal > shells) break;
        }
        return goal;
    }

    void ShowFund(int shells, int goal)
    {
        txtFundProgress.Content = $"{shells}/{goal}";
        sliderFund.FillAmount = shells / (float)Math.Max(goal, 1);
    }

    /// <summary>Shells need no window: they fly to the bar, which counts them when they arrive.</summary>
    void FlyShells(int count, Vector2 from)
    {
        UIFlyRewardPanel.FlyReward(new() { itemId = (int)MoneyType.Shell, itemCount = count, fromPos = from, toPos = targetShell.Position, scaleEnd = ShellScale });
        RefreshFund(false);
        Tween.Kill(targetShell);
        Tween.Sequence(targetShell).Then(Tween.Wait(null, FlightTime)).Then(Tween.Scale(targetShell, Pulse, PulseTime)).Then(Tween.Scale(targetShell, 1, PulseTime));
    }
}
