using ConfigData;

namespace GamePlay.Battle;

/// <summary>How much a vehicle can still take. It has a share of its driver's health, and none while nobody drives.</summary>
public sealed class VehicleState : UnitState
{
    VehicleObj comp = null!;
    Vehicle.Data config = null!;

    public override ECharType CharType => ECharType.Vehicle;
    public override bool CanTriggerMapPoint => true;

    public void Init(VehicleObj comp, Vehicle.Data config)
    {
        Init();
        (this.comp, this.config, prefab, race) = (comp, config, comp.Owner, ERace.None);
        isInited = true;
    }

    public override string GetName() => $"Vehicle [{config.ID}]";

    /// <param name="hp">The driver's full health.</param>
    /// <param name="left">The share that the vehicle has of its own.</param>
    public void SetBaseHp(int hp, float left = 1)
    {
        chaProp = new((int)MathF.Round(config.HpRatio * hp), 0, 0);
        resource = new((int)MathF.Round(chaProp.hp * left), 0);
    }

    /// <summary>Takes what it can of a blow.</summary>
    /// <returns>What is left for the driver, to whom all healing goes.</returns>
    public ChaResource Absorb(ChaResource value)
    {
        if (value.hp >= 0) return value;
        int taken = Math.Min(-value.hp, resource.hp);
        resource += new ChaResource(-taken, 0);
        return new(value.hp + taken, value.shield);
    }
}
