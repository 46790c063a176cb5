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

    public record struct Data
    {
        public float hpDelta;
    }
}
