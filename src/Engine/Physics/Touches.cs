namespace Engine.Physics;

/// <summary>Who is inside which trigger, and the reports to those who want to know.</summary>
static class Touches
{
    /// <summary>Two colliders that meet, the older one first, with the objects of their bodies.</summary>
    record struct Pair(Collider First, Collider Second, SceneObject? FirstBody, SceneObject? SecondBody)
    {
        public bool IsReported, IsOver;

        public readonly bool Has(Collider collider) => First == collider || Second == collider;
    }

    enum Report { Enter, Stay, Exit }

    static long[] keys = new long[64], lastKeys = new long[64];
    static Pair[] pairs = new Pair[64], lastPairs = new Pair[64];
    static int count, lastCount;

    /// <summary>A physics step: finds who touches whom now, then reports who went, who came and who stayed.</summary>
    public static void Step()
    {
        (keys, lastKeys, pairs, lastPairs, lastCount) = (lastKeys, keys, lastPairs, pairs, count);
        count = 0;
        foreach (Collider collider in ColliderTable.All)
            if (collider.Body is { } body && collider.IsStarted) Collect(collider, body);
        Array.Sort(keys, pairs, 0, count);
        Continue();
        for (int i = 0; i < lastCount; i++) Finish(ref lastPairs[i]);
        // Left there, the objects of a battle that is over would stay in memory until the next one.
        Array.Clear(lastPairs, 0, lastCount);
        lastCount = 0;
        for (int i = 0; i < count; i++)
        {
            if (pairs[i].IsOver) continue;
            Report report = pairs[i].IsReported ? Report.Stay : Report.Enter;
            pairs[i].IsReported = true;
            Tell(ref pairs[i], report);
        }
    }

    /// <summary>The collider is switched off: whatever it touched hears of it now.</summary>
    public static void End(Collider collider)
    {
        for (int i = 0; i < lastCount; i++)
            if (lastPairs[i].Has(collider)) Finish(ref lastPairs[i]);
        for (int i = 0; i < count; i++)
            if (pairs[i].Has(collider)) Finish(ref pairs[i]);
    }

    public static void Reset()
    {
        Array.Clear(pairs);
        Array.Clear(lastPairs);
        count = lastCount = 0;
    }

    static void Collect(Collider collider, Body body)
    {
        bool listens = Listens(collider, body.Owner);
        foreach (Collider other in ColliderTable.Find(collider.Bounds.Grown(Space.Touch)))
        {
            if (other == collider || !other.IsStarted || !collider.IsTrigger && !other.IsTrigger) continue;
            Body? carrier = other.Body;
            // Two that have a body each find one another twice: the older one counts.
            if (carrier == body || carrier != null && other.Number < collider.Number) continue;
            if (!listens && !Listens(other, carrier?.Owner) || !Space.Overlap(collider.Outline, other.Outline)) continue;
            Add(collider.Number < other.Number
                ? new(collider, other, body.Owner, carrier?.Owner)
                : new(other, collider, carrier?.Owner, body.Owner));
        }
    }

    static void Add(Pair pair)
    {
        if (count == pairs.Length)
        {
            Array.Resize(ref keys, count * 2);
            Array.Resize(ref pairs, count * 2);
        }
        keys[count] = (long)pair.First.Number << 32 | (uint)pair.Second.Number;
        pairs[count++] = pair;
    }

    /// <summary>Takes over from the last step the pairs that still touch. Both lists are sorted.</summary>
    static void Continue()
    {
        for (int now = 0, last = 0; now < count && last < lastCount;)
        {
            if (keys[now] < lastKeys[last]) now++;
            else if (keys[now] > lastKeys[last]) last++;
            else
            {
                pairs[now++].IsReported = lastPairs[last].IsReported && !lastPairs[last].IsOver;
                lastPairs[last++].IsOver = true;
            }
        }
    }

    static void Finish(ref Pair pair)
    {
        if (pair.IsOver) return;
        pair.IsOver = true;
        if (pair.IsReported) Tell(ref pair, Report.Exit);
    }

    static void Tell(ref Pair pair, Report report)
    {
        Tell(ref pair, pair.First.Owner, report, pair.Second);
        if (pair.FirstBody != pair.First.Owner) Tell(ref pair, pair.FirstBody, report, pair.Second);
        Tell(ref pair, pair.Second.Owner, report, pair.First);
        if (pair.SecondBody != pair.Second.Owner) Tell(ref pair, pair.SecondBody, report, pair.First);
    }

    /// <summary>
    /// Who is switched off still hears of the end of what he was told of. When someone who hears of it ends the touch himself, the others
    /// hear of the end only.
    /// </summary>
    static void Tell(ref Pair pair, SceneObject? thing, Report report, Collider other)
    {
        for (int i = 0; i < thing?.Components.Count; i++)
        {
            Component component = thing.Components[i];
            if (!component.Kind.HearsTriggers || !component.IsStarted || !component.IsAtWork && report != Report.Exit) continue;
            if (pair.IsOver && report != Report.Exit) return;
            try
            {
                if (report == Report.Enter) (component as ITriggerEnter)?.OnTriggerEnter(other);
                else if (report == Report.Stay) (component as ITriggerStay)?.OnTriggerStay(other);
                else (component as ITriggerExit)?.OnTriggerExit(other);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }
    }

    static bool Listens(Collider collider, SceneObject? body) => Listens(collider.Owner) || body != collider.Owner && Listens(body);

    static bool Listens(SceneObject? thing)
    {
        for (int i = 0; i < thing?.Components.Count; i++)
            if (thing.Components[i] is { Kind.HearsTriggers: true, IsStarted: true, IsAtWork: true }) return true;
        return false;
    }
}
