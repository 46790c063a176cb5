namespace GamePlay.Wrapper;

/// <summary>Says what the conditions behind features mean in this game.</summary>
public static class FunctionUnlockWrapper
{
    /// <summary>Features that the lobby has yet to announce.</summary>
    public static List<EFunction> waitShowUnlockList = [];

    public static void Init() { }
    public static bool Check(EParamType type, int[]? args) => false;
    public static bool Check2(EFunction funcType) => false;
    public static void Tips(EParamType type, int[]? args) { }
    public static string GetUnlockDesc(EFunction funcType) => "";
    public static bool CheckOtherCondition(EFunction funcType) => true;
    public static bool IsFuncShow(EFunction funcType) => true;
    public static void OnNewFunctionUnlock(object[] args) { }
}
