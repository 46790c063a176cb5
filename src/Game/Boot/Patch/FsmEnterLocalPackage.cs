using Engine.Assets;
using FrameWork.StateMachine;

namespace Boot.Patch;

/// <summary>Lets the bar run to its end at an even pace, so that nobody sees it jump, while the package's files are read through once.</summary>
sealed class FsmEnterLocalPackage : IStateNode
{
    /// <summary>The task that checks the files.</summary>
    public const string Check = "Check";

    const float Speed = 0.3f;

    StateMachine machine = null!;
    Task check = null!;
    float p;
    bool hasFailed;

    public void OnCreate(StateMachine machine) => this.machine = machine;

    public void OnEnter()
    {
        p = 0.1f;
        hasFailed = false;
        check = (Task)machine.GetBlackboardValue(Check)!;
        Log.Info("Request package version : " + AssetLoader.Find((string)machine.GetBlackboardValue("PackageName")!)!.Version);
    }

    public void OnUpdate(float deltaTime)
    {
        if (hasFailed) return;
        if ((p < 1 || !check.IsCompleted) && !check.IsFaulted)
        {
            p += deltaTime * Speed;
            PatchEventDefine.PatchStatesChange.SendEventMessage("StartLoading", Math.Min(p, 1));
            return;
        }
        try
        {
            check.GetAwaiter().GetResult();
            machine.ChangeState<FsmUpdaterDone>();
        }
        catch (Exception exception)
        {
            hasFailed = true;
            FsmInitializePackage.Fail(machine, exception);
        }
    }
}
