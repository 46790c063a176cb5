namespace GamePlay.Battle;

/// <summary>All clocks of a kind in one battle. Those that are over are used again, first in, first out.</summary>
sealed class BattleClocks<T> where T : BattleClock, new()
{
    readonly List<T> all = [];
    readonly List<T> active = [];
    readonly Queue<int> freeKeys = new();

    public T Take(bool ignorePause)
    {
        if (!freeKeys.TryDequeue(out int key))
        {
            key = all.Count;
            all.Add(new T { key = key });
        }
        T clock = all[key];
        clock.ignorePause = ignorePause;
        active.Add(clock);
        return clock;
    }

    /// <summary>Moves all clocks on. What a callback adds starts with the next frame; one may also end the battle, and with it all clocks.</summary>
    public void Update(float deltaTime, bool isPause)
    {
        int count = active.Count;
        for (int i = 0; i < count && i < active.Count; i++)
            if (!isPause || active[i].ignorePause) active[i].Advance(deltaTime);
        int kept = 0;
        for (int i = 0; i < active.Count; i++)
        {
            T clock = active[i];
            if (!clock.IsOver)
            {
                active[kept++] = clock;
                continue;
            }
            clock.Stop();
            freeKeys.Enqueue(clock.key);
        }
        active.RemoveRange(kept, active.Count - kept);
    }

    /// <summary>Stops a clock. One of an earlier battle may have a stranger in its place: that one is left alone.</summary>
    public void Remove(T clock)
    {
        if (clock.key < all.Count && all[clock.key] == clock) clock.Stop();
    }

    public void Clear()
    {
        foreach (T clock in all) clock.Stop();
        all.Clear();
        active.Clear();
        freeKeys.Clear();
    }
}
