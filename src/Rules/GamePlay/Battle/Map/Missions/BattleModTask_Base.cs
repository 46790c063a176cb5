using ConfigData;

namespace GamePlay.Battle;

/// <summary>A running mission. The first of its row's arguments is the goal.</summary>
public abstract class BattleModTask_Base
{
    protected ModTask.Data config { get; private set; } = null!;

    public virtual void Init(ModTask.Data row) => config = row;

    public virtual void Destroy() { }

    public virtual void FixedUpdate(float deltaTime) { }

    public virtual (int Current, int Total) GetProgress() => (0, 0);

    protected static void ReportProgress(bool isReached)
    {
        MessageCenter.Broadcast(MessageConst.ModTaskProgressChanged, MessageCenter.NoArgs);
        if (isReached) BattleManager.Instance.GetModule<BattleModTaskManager>()!.ModTaskFinish();
    }
}
