/*
 * Adds addCount to the owner's InitRerollCount when the effect is created, on top of what other
 * sources have put there.
 */
namespace GamePlay.Battle;

/// <summary>A free choice of cards opens the battle.</summary>
[GemEffect("AddInitRerollCountEffect")]
public sealed class AddInitRerollCountEffect : ParamGemEffect<AddInitRerollCountEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        owner.data.InitRerollCount += data.addCount;
        DLog.LogFormat("进入关卡时可立即在{0}个卡牌中选择1个", data.addCount);
    }

    public record struct Data
    {
        public int addCount;
    }
}
