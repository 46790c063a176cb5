namespace GamePlay.Battle;

// How a battle ends. A victory is certain before the player reads of it: first he sees the ship come, or the last opponent fall.
public sealed partial class BattleManager
{
    /// <summary>The player shall read how the battle has ended: whether he has won, and whether he flew home early with all batteries.</summary>
    public static event Action<bool, bool>? Ended;

    /// <summary>The fight is won, and stands still. Whatever changes only with it goes from the screen.</summary>
    public static event Action? FightWon;

    /// <summary>Tells the player of his victory. Null unless he has one of which he doesn't know.</summary>
    Action? news;

    /// <summary>Tells the player now of what is certain already: whoever leaves before has won all the same.</summary>
    public void TellVictory() => news?.Invoke();

    /// <summary>Notes that the battle is won. When the player reads of it, the caller decides.</summary>
    /// <param name="reward">Comes with the news.</param>
    /// <returns>Tells the player, unless he knows already or has left.</returns>
    internal Action Win(Action? reward = null)
    {
        return news = Tell;

        void Tell()
        {
            if (news != Tell) return;
            news = null;
            reward?.Invoke();
            Ended?.Invoke(true, false);
        }
    }

    /// <summary>Ends the fight of a battle that is won, and stands still. Only smoke clears, flames go out, the beaten fall, and friends breathe.</summary>
    internal void EndFight()
    {
        CeaseFire();
        traps.ExitBattle();
        mapObj.GatherCoins();
        // Nobody needs his bar any more, nothing is for sale, and nothing to be searched.
        foreach (UnitState unit in units.units.Values) unit.hpBar?.Owner.SetActive(false);
        mapObj.HideOffers();
        units.TakeBreath();
        FightWon?.Invoke();
    }

    /// <summary>Hides all shots, and lets flashes burn out: in a battle that stands still for good they would hang in the air.</summary>
    internal void CeaseFire()
    {
        bullets.Hide();
        PoolManager.BattleResume();
    }

    internal static void Lose(bool isBattery = false) => Ended?.Invoke(false, isBattery);
}
