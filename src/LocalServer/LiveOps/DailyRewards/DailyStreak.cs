using Goal = Norvek.Protobuf.DailyRewardTrackGoal.Types.DailyRewardTrackGoalStatus;

namespace LocalServer.LiveOps.DailyRewards;

/// <summary>A player's days in a row, and what he has of each track. Days are counted from 1970.</summary>
sealed class DailyStreak
{
    public bool IsRunning { get; set; } = true;
    public int Length { get; set; }

    /// <summary>The last day that counted for the streak.</summary>
    public long Day { get; set; }

    /// <summary>The day of the player's last visit, as the server's clock showed it; 0 in states from before it was kept.</summary>
    public long Seen { get; set; }
    public Dictionary<string, Track> Tracks { get; set; } = [];

    /// <summary>Counts the player's visit of today. When he has left out a day, the streak stops until he decides how to go on.</summary>
    public void Visit(long day, Wire.DailyRewardServerConfig config)
    {
        // The last day that counted lies ahead, and yet days go by: the clock was ahead when it counted, and is right now. Without the second sign the clock
        // may just be behind for a while, which changes nothing.
        if (Seen > 0 && Seen < day && day < Day) Day = Seen;
        Seen = day;
        if (Length > 0 && (!IsRunning || day <= Day)) return;
        if (Length > 0 && day > Day + 1) IsRunning = false;
        else Advance(config);
        Day = day;
    }

    public void Advance(Wire.DailyRewardServerConfig config)
    {
        Length++;
        foreach ((string id, Wire.DailyRewardTrackConfig track) in config.Tracks)
        {
            if (!Tracks.TryGetValue(id, out Track? mine)) Tracks[id] = mine = new();
            mine.Advance(track);
        }
    }

    /// <summary>All tracks begin with their first step again.</summary>
    public void StartAnew(long day, Wire.DailyRewardServerConfig config)
    {
        foreach (Track track in Tracks.Values) track.Return(0);
        (IsRunning, Length, Day) = (true, 0, day);
        Advance(config);
    }

    /// <summary>How far the player is in one series of rewards, such as the week's.</summary>
    public sealed class Track
    {
        public int Step { get; set; }

        /// <summary>How often the player has begun the series.</summary>
        public int Participations { get; set; } = 1;

        /// <summary>The steps that the player has reached.</summary>
        public Dictionary<int, Goal> Goals { get; set; } = [];

        public void Advance(Wire.DailyRewardTrackConfig config)
        {
            if (Step >= config.Steps.Count) Return(config.ResetToStepOnComplete - 1);
            // Each round pays for a step once: a reward of the last round that the player still hasn't claimed makes way.
            Goals[++Step] = Goal.Unclaimed;
        }

        /// <summary>Lets the player take part once more, for the same rewards. What he has earned and not taken yet stays his.</summary>
        public void Return(int step)
        {
            Participations++;
            Step = step;
            foreach ((int taken, _) in Goals.Where(goal => goal.Key > step && goal.Value == Goal.Claimed).ToArray()) Goals.Remove(taken);
        }
    }
}
