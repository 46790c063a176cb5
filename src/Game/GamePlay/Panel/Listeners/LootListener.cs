using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>What the player picks up or uses flies across the battle's screen. Without one it is where it belongs at once.</summary>
static class LootListener
{
    static UIBattlePanel? Screen => UIManager.Instance.GetOpenPanel<UIBattlePanel>();

    public static void Connect()
    {
        MapSearchDrop.HandInFound += static thing => Screen?.OnFlyHandInDrop(thing);
        MapSearchDrop.Flight = static (thing, count, from) =>
        {
            if (Screen is not { } screen) return false;
            screen.OnFlyDrop(thing, count, from);
            return true;
        };
        MapBlock.KeyFlight = static (key, to, arrive) =>
        {
            if (Screen is not { } screen) return false;
            screen.GoKey.UseKey(key, to, arrive);
            return true;
        };
    }
}
