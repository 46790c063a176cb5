using GamePlay.Battle;

namespace GamePlay.Panel;

// What the buttons do to the running battle; nothing outside one.
public sealed partial class UIDebugPanel
{
    const int DeadlyHit = 100;

    static PlayerCharState? Hero => BattleManager.Instance.inBattle ? BattleManager.Instance.units.GetPlayerChar() : null;
    static PVEManager? Story => BattleManager.Instance.inBattle ? BattleManager.Instance.GetModule<PVEManager>() : null;

    /// <summary>The battle has to run for this, so the tools close first.</summary>
    static void KillHero()
    {
        if (Hero is not { } hero) return;
        Open?.CloseSelfPanel();
        hero.ModResource(new() { hp = -hero.resource.hp - hero.resource.shield - DeadlyHit });
    }

    static void WinBattle()
    {
        if (Story is not { } battle) return;
        Open?.CloseSelfPanel();
        battle.Win();
    }

    /// <summary>The cards lie below the tools.</summary>
    static void OfferCards(UIBattleLearnPanel.Data offer)
    {
        if (!BattleManager.Instance.inBattle) return;
        Open?.CloseSelfPanel();
        UIManager.Instance.OpenPanel<UIBattleLearnPanel>(offer);
    }

    static void StartMission(int id)
    {
        if (Story is not { } battle) return;
        Open?.CloseSelfPanel();
        battle.modTask.ModTaskStart(id);
    }
}
