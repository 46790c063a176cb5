/*
 * Raises the owner's reroll limit once, in OnCreate, so data must have been filled through
 * AddEffect before that.
 */
namespace GamePlay.Battle;

/// <summary>The offered cards can be changed more often.</summary>
[GemEffect("AddAdRerollCountEffect")]
public sealed class AddAdRerollCountEffect : ParamGemEffect<AddAdRerollCountEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        owner.data.LearnRerollMax += data.addCount;
        DLog.LogFormat("每场战斗可额外获得{0}次刷新机会", data.addCount);
    }

    public record struct Data
    {
        public int addCount;
    }
}
