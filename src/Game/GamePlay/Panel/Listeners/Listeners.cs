namespace GamePlay.Panel;

/// <summary>
/// The rules know no screen: they say what has happened, or ask. The classes beside this one hear it and open what belongs to it.
/// They remember nothing, so they listen for as long as the process lives.
/// </summary>
public static class Listeners
{
    static bool areConnected;

    public static void Connect()
    {
        if (areConnected) return;
        areConnected = true;
        NoticeListener.Connect();
        ProgressListener.Connect();
        StoreListener.Connect();
        BattleListener.Connect();
        DoorListener.Connect();
        LootListener.Connect();
        GuideListener.Connect();
    }
}
