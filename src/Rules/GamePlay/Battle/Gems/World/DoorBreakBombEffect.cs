namespace GamePlay.Battle;

/// <summary>A door that breaks sets off the bombs of a skill, which the hero learns as the battle begins.</summary>
public abstract class DoorBreakBombEffect : ParamGemEffect<DoorBreakBombEffect.Data>
{
    PlayerCharState? player;
    float bombTime = float.MinValue;

    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        Subscribe(MessageConst.DoorBreak, OnDoorBreak);
        Subscribe(MessageConst.BattleInited, OnBattleInited);
    }

    void OnBattleInited(object[] args)
    {
        player = BattleManager.Instance.units.GetPlayerChar();
        if (data.skillId > 0) player?.LearnSkill(data.skillId);
    }

    void OnDoorBreak(object[] args)
    {
        if (Now - bombTime < data.cd) return;
        if (args[0] is MapBlockDoor door && player != null) EffectSkills.BombAt(player, [data.skillId], door.transFirePos.Position, null);
        bombTime = Now;
    }

    public record struct Data : IAdditionOperators<Data, Data, Data>
    {
        public int skillId;
        public float cd;

        public static Data operator +(Data a, Data b) => new() { skillId = EffectSkills.Latest(a.skillId, b.skillId), cd = Shorter(a.cd, b.cd) };

        /// <summary>A time of 0 means that it never comes back.</summary>
        static float Shorter(float a, float b) => MathF.Min(a > 0 ? a : float.MaxValue, b > 0 ? b : float.MaxValue);
    }
}
