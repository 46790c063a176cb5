using Engine;
using FrameWork;
using GamePlay;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Playthrough;

/// <summary>What must hold whatever the player taps: the battle waits behind a screen that asks something, and never without one.</summary>
sealed class Rules
{
    /// <summary>So long it takes at most until a hero who has fallen gets up, has gone through a portal, or has seen what a delivery does.</summary>
    const float Patience = 10;

    static readonly Type[] Holding = [typeof(UIBattlePausePanel), typeof(UIBattleLearnPanel), typeof(UIBattleBagPanel)];

    double since;
    string? fault;

    /// <summary>Reports a fault that lasts, once, as an error.</summary>
    public void Check()
    {
        string? now = Find();
        if (now != fault) (fault, since) = (now, Time.Elapsed);
        if (fault == null || Time.Elapsed < since + (BattleManager.Instance.IsPause ? Patience : 0)) return;
        Log.Error(fault);
        since = double.MaxValue;
    }

    static string? Find()
    {
        if (BattleManager.Instance is not { inBattle: true, IsFinish: false } battle) return null;
        Type? holding = Array.Find(Holding, static type => UIManager.Instance.GetOpenPanel(type) is { HoldsBattle: true });
        if (!battle.IsPause) return holding == null ? null : $"The battle goes on behind {holding.Name}.";
        return UIManager.Instance.IsForeFrontPanel(typeof(UIBattlePanel)) && !GameManager.IsBattleHeldByPlayer
            ? "The battle is held, and there is nothing to answer." : null;
    }
}
