namespace GamePlay.Panel.MoneyInfo;

/// <summary>Knows the way to every screen.</summary>
public static class GameUISwitch
{
    public static void Init() { }
}
