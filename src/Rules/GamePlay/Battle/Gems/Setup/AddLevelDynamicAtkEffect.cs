/*
 * Adds a fixed attack bonus plus one for the account's level to ExtAtk; the level is read once, in
 * OnCreate.
 */
namespace GamePlay.Battle;

/// <summary>Attack that grows with the player's level.</summary>
[GemEffect("AddLevelDynamicAtkEffect")]
public sealed class AddLevelDynamicAtkEffect : ParamGemEffect<AddLevelDynamicAtkEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        // The cap leaves atk out: atk 10, levelPlus 2, max 50 and level 30 give 10 + 50 = 60.
        int level = AccountManager.Instance.PlayerLv, extra = data.atk + Math.Min(data.max, level * data.levelPlus);
        owner.data.ExtAtk += extra;
        DLog.LogFormat("攻击力+{0} 基础+{1} , 玩家等级每升1级，攻击力额外+{2},玩家等级为{3}天, 额外攻击力最多+{4}", extra, data.atk, data.levelPlus, level, data.max);
    }

    public record struct Data
    {
        public int atk, levelPlus, max;
    }
}
