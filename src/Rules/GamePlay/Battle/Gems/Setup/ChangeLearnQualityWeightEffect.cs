/*
 * Writes seven quality weight offsets into the battle's shared data when the effect is created.
 */
namespace GamePlay.Battle;

/// <summary>Good cards are offered more often.</summary>
[GemEffect("ChangeLearnQualityWeightEffect")]
public sealed class ChangeLearnQualityWeightEffect : ParamGemEffect<ChangeLearnQualityWeightEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        int[] weights = [data.Weight1, data.Weight2, data.Weight3, data.Weight4, data.Weight5, data.Weight6, data.Weight7];
        // Qualities count from 1, so Weight1 goes to entry 1 and Weight7 to entry 7. Values are
        // set, not added: a weight of 0 overwrites an earlier offset, too.
        for (int i = 0; i < weights.Length; i++) BattleManager.Instance.data.LearnQualityWeightOffset[i + 1] = weights[i];
        DLog.LogFormat("技能品质权重修改:{0},{1},{2},{3},{4},{5},{6}", [.. weights]);
    }

    public record struct Data
    {
        public int Weight1, Weight2, Weight3, Weight4, Weight5, Weight6, Weight7;
    }
}
