namespace GamePlay.Battle;

/// <summary>Drones that have fired often enough turn into others.</summary>
[Effect("DroneHitChangeChar")]
public sealed class DroneHitChangeChar : ParamEffect<DroneHitChangeChar.Data>
{
    /// <summary>The name under which a drone keeps how many rounds it has fired.</summary>
    const string Count = "DroneAtkCount";

    public override void Apply(in EffectContext context)
    {
        if (context.summonChar is not CharState { dead: false } drone) return;
        int fired = drone.GetCustomInfo(Count) as int? ?? 0;
        bool hasToChange = fired >= data.count && drone.characterData.Id != data.charId;
        if (context.eventType == EEffectEvent.OnSummonTriggerRound) drone.SetCustomInfo(Count, fired + 1);
        else if (context.eventType == EEffectEvent.OnSummonRoundEnd && hasToChange) drone.ChangeCharId(data.charId);
    }

    public record struct Data
    {
        public int count;

        /// <summary>The character that they become.</summary>
        public int charId;
    }
}
