namespace GamePlay.Battle;

// Who keeps the battle waiting: open screens, adverts, a lesson, a hero who dies or steps through a portal.
public sealed partial class BattleManager
{
    /// <summary>Somebody has let go. Whoever wants to hold the battle next does so now, before it goes on.</summary>
    public static event Action? Released;

    readonly HashSet<object> holders = [];

    /// <summary>Stops the battle until all who hold it have let go, in whatever order.</summary>
    public void HoldFor(object holder)
    {
        if (inBattle && holders.Add(holder) && !IsPause) Pause();
    }

    public void LetGo(object holder)
    {
        if (!holders.Remove(holder)) return;
        Released?.Invoke();
        if (holders.Count == 0 && !IsFinish) Resume();
    }

    public bool IsHeldBy(object? holder) => holder != null && holders.Contains(holder);
}
