namespace GamePlay.Battle;

/// <summary>While a blade is out, it calls others time and again.</summary>
[Effect("SharpBladeIntervalTriggerSkill")]
public sealed class SharpBladeIntervalTriggerSkill : SharpBladeWatch<SharpBladeIntervalTriggerSkill.Data>
{
    protected override void OnAdd(Data more, UnitState owner) => EffectSkills.Learn(owner, more.skillIds);

    public override void Update(float deltaTime)
    {
        for (int i = 0; i < blades.Count; i++)
        {
            counts[i] += deltaTime;
            if (counts[i] <= data.time) continue;
            counts[i] -= data.time;
            SharpBladeSummonSkill.SummonBullets(blades[i].caster, data.skillIds, null);
        }
    }

    public record struct Data
    {
        /// <summary>Seconds between two calls.</summary>
        public float time;
        public List<int>? skillIds;
    }
}
