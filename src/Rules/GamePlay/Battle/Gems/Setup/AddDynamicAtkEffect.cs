/*
 * Adds a fixed attack bonus plus one for the days played to the owner's ExtAtk, worked out once in
 * OnCreate.
 */
namespace GamePlay.Battle;

/// <summary>Attack that grows with each day of play.</summary>
[GemEffect("AddDynamicAtkEffect")]
public sealed class AddDynamicAtkEffect : ParamGemEffect<AddDynamicAtkEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        // Only the growing part is capped: atk 5, dayPlus 3, max 20 and 10 days give 5 + 20 = 25.
        int days = AccountManager.Instance.PlayDays, extra = data.atk + Math.Min(data.max, days * data.dayPlus);
        owner.data.ExtAtk += extra;
        DLog.LogFormat("攻击力+{0} 基础+{1} , 角色每登录1天，攻击力额外+{2},登陆天数为{3}天, 额外攻击力最多+{4}", extra, data.atk, data.dayPlus, days, data.max);
    }

    public record struct Data
    {
        public int atk, dayPlus, max;
    }
}
