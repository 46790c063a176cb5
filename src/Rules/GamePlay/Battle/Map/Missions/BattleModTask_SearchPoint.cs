using ConfigData;

namespace GamePlay.Battle;

/// <summary>Use devices that the mission puts on the map.</summary>
public sealed class BattleModTask_SearchPoint() : BattleModTask_Count(MessageConst.PlayerCloseDevice)
{
    public override void Init(ModTask.Data row)
    {
        base.Init(row);
        BattleManager.Instance.mapObj.CreateModTaskPoint(row.TaskArgs[0], row.TaskType);
    }

    protected override int Amount(object[] args) => 1;
}
