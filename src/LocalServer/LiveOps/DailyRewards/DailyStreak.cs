using Goal = Norvek.Protobuf.DailyRewardTrackGoal.Types.DailyRewardTrackGoalStatus;

namespace LocalServer.LiveOps.DailyRewards;

/// <summary>A player's days in a row, and what he has of each track. Days are counted from 1970.</summary>
sealed class DailyStreak
{
    public bool IsRunning { get; set; } = true;
    public int Length { get; set; }
    public long Day { get; set; }

    /// <summary>The time of the player's last visit, as the server's clock showed it. Nobody knows it of old ones.</summary>
    public long Seen { get; set; }
    public Dictionary<string, Track> Tracks { get; set; } = [];

    /// <summary>The player is here today. A day that he has left out stops him until he decides how to go on.</summary>
    public void Visit(long day, Wire.DailyRewardServerConfig config)
    {
        // Days go by before the one that counts: the clock was ahead then. One that only shows an old day for a while changes nothing.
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

    public sealed class Track
    {
        public int Step { get; set; }
        public int Participations { get; set; } = 1;

        /// <summary>The steps that the player has reached.</summary>
        public Dictionary<int, Goal> Goals { get; set; } = [];

        public void Advance(Wire.DailyRewardTrackConfig config)
        {
            if (Step >= config.Steps.Count) Return(config.ResetToStepOnComplete - 1);
            // Each round pays for a step once. One left over from last time is taken by now, or makes way.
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
