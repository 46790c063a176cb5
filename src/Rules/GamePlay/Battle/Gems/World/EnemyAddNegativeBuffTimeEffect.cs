/*
 * Lengthens harmful buffs on enemies as they are added. The handler filters by carrier and kind
 * only, so it doesn't matter who gave the buff.
 */
namespace GamePlay.Battle;

/// <summary>Enemies suffer longer.</summary>
[GemEffect("EnemyAddNegativeBuffTimeEffect")]
public sealed class EnemyAddNegativeBuffTimeEffect : ParamGemEffect<EnemyAddNegativeBuffTimeEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        Subscribe(MessageConst.OnBuffAdd, OnBuffAdd);
    }

    void OnBuffAdd(object[] args)
    {
        BuffObj buff = (BuffObj)args[0];
        if (buff.carrier.race != ERace.Enemy || !buff.buffType.IsHarmful) return;
        buff.Lengthen(data.timeDelta);
        // Logged after Lengthen, so that duration shows the new value.
        DLog.LogFormat("赋予敌人的负面状态持续时间+{0:P0},{1}", data.timeDelta, buff.duration);
    }

    public record struct Data
    {
        public float timeDelta;
    }
}
