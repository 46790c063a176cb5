/*
 * Shows the silver in the hero's bag; Init has to come before the first RefreshBattleSilver
 * message, because Refresh uses the player stored there.
 */
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>The hero's silver.</summary>
public sealed class UIBattleCoin : UIItemBase
{
    [Child("imgCoin")] SceneObject rectCoin = null!;
    [Child] UINumText txtCoin = null!;
    PlayerCharState player = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.RefreshBattleSilver] = Refresh };

    public void Init()
    {
        player = BattleManager.Instance.units.GetPlayerChar()!;
        txtCoin.SetNum(player.bagState.GetMoneyCount(EBattleMoneyId.Silver));
    }

    public Vector2 GetFlyToPosition() => rectCoin.Position;

    /// <summary>
    /// Reads the whole amount anew, so nothing has to be added up here.
    /// </summary>
    void Refresh(object[] args) => txtCoin.ChangeNum(player.bagState.GetMoneyCount(EBattleMoneyId.Silver), 0.5f);
}
