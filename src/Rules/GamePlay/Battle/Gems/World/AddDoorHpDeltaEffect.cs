namespace GamePlay.Battle;

/// <summary>Doors hold out longer.</summary>
[GemEffect("AddDoorHpDeltaEffect")]
public sealed class AddDoorHpDeltaEffect : ParamGemEffect<AddDoorHpDeltaEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        owner.unitNumerical.AllCommonProperty.doorHpMaxDelta += data.hpDelta;
        BattleManager.Instance.data.ReCalcDoor();
    }

    public record struct Data : IAdditionOperators<Data, Data, Data>
    {
        public float hpDelta;

        public static Data operator +(Data a, Data b) => new() { hpDelta = a.hpDelta + b.hpDelta };
    }
}
