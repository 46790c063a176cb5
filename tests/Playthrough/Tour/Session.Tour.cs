using Engine;
using FrameWork;

namespace Playthrough;

// A walk through the lobby instead of a battle.
sealed partial class Session
{
    /// <summary>Leaves the first battle for the lobby.</summary>
    async Task<Visitor> EnterLobby()
    {
        Player player = new(goesHome: true);
        for (double latest = Time.Elapsed + WaySeconds; !IsAtHome(); player.Play(Time.Delta))
        {
            if (Time.Elapsed > latest) throw new TimeoutException("The lobby didn't open.");
            await Look();
        }
        return new(Look);
    }

    /// <summary>Uses each open feature once.</summary>
    public async Task<TourReport> TakeTour()
    {
        errors = 0;
        Visitor visitor = await EnterLobby();
        List<TourReport.Visit> visits = [];
        if (options.Marks) return new([await Visit(visitor, "Marks", static visitor => new MarkHunt(visitor).FollowAll())], errors);
        if (options.Frames) tourMeasure = new();
        foreach (Stop stop in Stop.All)
            if (FunctionUnlockMgr.Instance.IsUnlock(stop.Feature)) visits.Add(await Visit(visitor, $"{stop.Feature}", stop.Visit));
        if (IsOnline) visits.Add(await Visit(visitor, "LiveEvents", Stop.PlayLiveEvents));
        if (tourMeasure is { } measure)
        {
            measure.Close();
            Tell(measure);
        }
        return new(visits, errors);
    }

    async Task<TourReport.Visit> Visit(Visitor visitor, string feature, Func<Visitor, Task> visit)
    {
        string note = "";
        int before = errors;
        try
        {
            await visitor.GoHome();
            await visit(visitor);
        }
        catch (TourException exception) { note = exception.Message; }
        return new(feature, note.Length == 0 && errors == before, note);
    }
}
