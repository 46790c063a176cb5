using System.Numerics;

namespace Playthrough;

/// <summary>How somebody got on so far. Times are battle seconds.</summary>
sealed class Steps(float now)
{
    public const float LongestBirth = 15;

    /// <summary>So long a pet may be away from its hero.</summary>
    public const float LongestAlone = 5;

    /// <summary>When he came, and when he was last at a place where one can be; a pet, with its hero.</summary>
    public float BornAt = now, FineAt = now;

    /// <summary>On the spot; the same two steps again and again; on one rung of a ladder.</summary>
    public Leash Spot = new(0.4f, 3), Beat = new(1.5f, 12), Rung = new(0.4f, 6);

    /// <summary>An opponent of a match who doesn't know what to do.</summary>
    public Leash Idle = new(0.4f, 10);

    /// <summary>He begins anew from here.</summary>
    public void Forget(Vector2 place, float now)
    {
        FineAt = now;
        Spot.Holds(place, now, false);
        Beat.Holds(place, now, false);
        Rung.Holds(place, now, false);
    }
}

/// <summary>Notices who doesn't get further than a length within a time.</summary>
struct Leash(float length, float patience)
{
    Vector2 anchor;
    float since;

    /// <param name="counts">He has a reason to get away.</param>
    public bool Holds(Vector2 place, float now, bool counts)
    {
        if (!counts || since == 0 || Vector2.Distance(place, anchor) > length) (anchor, since) = (place, now);
        return now - since > patience;
    }
}
