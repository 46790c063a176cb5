namespace GamePlay.Battle;

/// <summary>Doors hold out longer, by a share of what a plain door can take.</summary>
[GemEffect("AddDoorHpDeltaEffect")]
public sealed class AddDoorHpDeltaEffect : ParamGemEffect<AddDoorHpDeltaEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        owner.unitNumerical.AllCommonProperty.doorHpMaxAdd += data.hpDelta * Constants.DOOR_HP_MAX;
        BattleManager.Instance.data.ReCalcDoor();
    }

    public record struct Data
    {
        public float hpDelta;
    }
}
