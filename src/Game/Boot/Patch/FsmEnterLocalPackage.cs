using Engine.Assets;
using FrameWork.StateMachine;

namespace Boot.Patch;

/// <summary>Lets the bar run to its end at an even pace.</summary>
sealed class FsmEnterLocalPackage : IStateNode
{
    const float Speed = 0.3f;

    StateMachine machine = null!;
    float p;

    public void OnCreate(StateMachine machine) => this.machine = machine;

    public void OnEnter()
    {
        p = 0.1f;
        Log.Info("Request package version : " + AssetLoader.Find((string)machine.GetBlackboardValue("PackageName")!)!.Version);
    }

    public void OnUpdate(float deltaTime)
    {
        if (p >= 1)
        {
            machine.ChangeState<FsmUpdaterDone>();
            return;
        }
        p += deltaTime * Speed;
        PatchEventDefine.PatchStatesChange.SendEventMessage("Initialize Resource Pack...", Math.Min(p, 1));
    }
}
