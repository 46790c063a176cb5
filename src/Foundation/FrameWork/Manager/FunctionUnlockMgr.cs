using ConfigData;

namespace FrameWork;

/// <summary>
/// Knows which features the player has unlocked. The rules are rows; what their conditions mean is told by functions that the
/// game installs. Nothing is saved: the player's progress gives the same answers at every start.
/// </summary>
public sealed class FunctionUnlockMgr : SingletonMgr<FunctionUnlockMgr, FunctionUnlockData>, IBaseMgr
{
    readonly List<EFunction> unlockList = [];
    readonly List<EFunction> lockList = [];
    readonly List<EFunction> newFunctionList = [];

    Func<EParamType, int[]?, bool>? checkFunc;
    Func<EFunction, bool>? check2Func;
    Action<EParamType, int[]?>? tipFunc;

    /// <summary>Sets what says whether the condition of a row is met.</summary>
    public void SetCheckFunc(Func<EParamType, int[]?, bool> func) => checkFunc = func;

    /// <summary>Sets what says whether a feature may open at all, whatever its row asks.</summary>
    public void SetCheck2Func(Func<EFunction, bool> func) => check2Func = func;

    /// <summary>Sets what tells the player of a condition that he hasn't met.</summary>
    public void SetTipFunc(Action<EParamType, int[]?> func) => tipFunc = func;

    public void Init()
    {
        Destroy();
        lockList.AddRange(FunctionUnlock.Keys);
    }

    /// <summary>A feature without a row is open.</summary>
    public bool IsUnlock(EFunction func)
    {
        if (unlockList.Contains(func)) return true;
        if (FunctionUnlock.Exist(func)) return false;
        unlockList.Add(func);
        return true;
    }

    /// <summary>Whether the way into a feature is shown at all; it may still be locked.</summary>
    public bool IsShow(EFunction func)
    {
        if (checkFunc == null)
        {
            DLog.LogError("FunctionUnlockManager.CheckAll: checkFunc is null");
            return false;
        }
        return IsUnlock(func) || FunctionUnlock.Get(func) is { ShowParam: not EParamType.None } row && checkFunc(row.ShowParam, row.ShowParamArgs);
    }

    /// <summary>Tells the player what a locked feature still asks of him.</summary>
    public void UnlockTips(EFunction func)
    {
        if (tipFunc == null) DLog.LogError("FunctionUnlockManager.CheckAll: checkFunc is null");
        else if (FunctionUnlock.Get(func) is { } row) tipFunc(row.Param1, row.ParamArgs1);
    }

    /// <summary>Unlocks what has become due; silently at the start, else with its red dot and a message.</summary>
    public void CheckAll(bool isInit)
    {
        for (int i = lockList.Count - 1; i >= 0; i--)
        {
            EFunction func = lockList[i];
            if (!IsDue(func)) continue;
            unlockList.Add(func);
            lockList.RemoveAt(i);
            if (isInit) continue;
            RedDotMgr.Instance.Refresh(func);
            newFunctionList.Add(func);
        }
        if (isInit || newFunctionList.Count == 0) return;
        MessageCenter.Announce(MessageConst.NewFunctionUnlock, newFunctionList);
        newFunctionList.Clear();
    }

    public void Destroy()
    {
        unlockList.Clear();
        lockList.Clear();
        newFunctionList.Clear();
    }

    bool IsDue(EFunction func)
    {
        FunctionUnlock.Data row = FunctionUnlock.Get(func)!;
        if (checkFunc == null)
        {
            DLog.LogError("FunctionUnlockManager.CheckAll: checkFunc is null");
            return false;
        }
        return checkFunc(row.Param1, row.ParamArgs1) && checkFunc(row.Param2, row.ParamArgs2) && check2Func!(func);
    }
}
