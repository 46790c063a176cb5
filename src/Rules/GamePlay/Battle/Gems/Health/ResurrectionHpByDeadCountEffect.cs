/*
 * Stocks the owner's ReviveList with one entry per revival when the effect is created; it
 * subscribes to nothing itself.
 */
namespace GamePlay.Battle;

/// <summary>The hero gets up again after his death.</summary>
[GemEffect("ResurrectionHpByDeadCountEffect")]
public sealed class ResurrectionHpByDeadCountEffect : ParamGemEffect<ResurrectionHpByDeadCountEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        // count is a float, so 2 pushes two entries, 1.5 also two, and 0 none.
        for (int i = 0; i < data.count; i++)
        {
            owner.data.ReviveList.Push(data.resurrectionHp);
            DLog.LogFormat("国王死亡后以{0:P}%生命复活，每场战斗只能生效{1}次", data.resurrectionHp, data.count);
        }
    }

    public record struct Data
    {
        public float resurrectionHp, count;
    }
}
