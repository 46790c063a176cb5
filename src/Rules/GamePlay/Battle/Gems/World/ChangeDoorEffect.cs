/*
 * Adds to the door health, repair interval and repair amount in the owner's common properties,
 * then has the battle work out its doors anew.
 */
namespace GamePlay.Battle;

/// <summary>Doors hold out longer and are mended faster.</summary>
[GemEffect("ChangeDoorEffect")]
public sealed class ChangeDoorEffect : ParamGemEffect<ChangeDoorEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        CommonProperty player = owner.unitNumerical.AllCommonProperty;
        player.doorHpMaxAdd += data.maxHp;
        player.fixDoorIntervalAdd += data.interval;
        player.fixDoorAdd += data.fix;
        DLog.LogFormat("修门效率:修理间隔{0},每次修改血量{1},门血量上限{2}", data.interval, data.fix, data.maxHp);
        // Has to follow the additions, or the doors would be worked out from the old values.
        BattleManager.Instance.data.ReCalcDoor();
    }

    public record struct Data
    {
        public int maxHp, fix;
        public float interval;
    }
}
