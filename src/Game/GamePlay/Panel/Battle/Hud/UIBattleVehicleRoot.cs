using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>The way out of a vehicle, as long as the hero drives one.</summary>
public sealed class UIBattleVehicleRoot : UIItemBase
{
    [Child] MButton btnVehicle = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.PlayerGetInVehicle] = _ => SetActive(true),
        [MessageConst.PlayerGetOutVehicle] = _ => SetActive(false),
    };

    public override void Awake() => BindClick(btnVehicle, OnClickVehicle);

    static void OnClickVehicle() => BattleManager.Instance.units.GetPlayerChar()?.GetOutVehicle(false);
}
