using GamePlay.Battle;

namespace Game.Tests.Worlds;

/// <summary>A battle on the first map in which nobody comes.</summary>
sealed class MapWorld : BattleWorld
{
    /// <summary>Waves belong to an area of the map and stand still while the hero is in another one.</summary>
    public MapWorld() => Battle.units.SetActiveAreaIndex(-1);

    public static MapObj Map => MapObj.Instance;

    /// <summary>Puts the hero somewhere and lets him stand there.</summary>
    public void Stand(Vector2 place, double seconds)
    {
        Hero.SetPosition(place);
        Host.Run(seconds);
    }

    public static void SetSilver(int count)
    {
        Hero.bagState.CostMoney(EBattleMoneyId.Silver, Hero.bagState.GetMoneyCount(EBattleMoneyId.Silver));
        Hero.bagState.AddMoney((int)EBattleMoneyId.Silver, count, false);
    }
}
