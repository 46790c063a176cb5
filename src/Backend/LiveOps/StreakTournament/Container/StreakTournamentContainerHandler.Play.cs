/*
 * Keeps the player's points, streak and milestone claims in the race data in memory. Each
 * operation first checks its input and the state of the race, and answers a refusal with a status.
 * An accepted one changes the race, calls Persist, which stores the data and raises OnDataUpdated,
 * and only then raises its own event. Points for items go through AddProgress, so the streak
 * multiplier and the milestone announcements apply to them too.
 */
namespace Quelto.Norvek.StreakTournament.Internal;

// What the player does in the streak tournament's race for points. It happens on this device alone, and the server hears of it with the next synchronisation.
sealed partial class StreakTournamentContainerHandler
{
    /// <summary>
    /// Worked out anew at each read. ClaimPersonalMilestone takes the first entry as the next one
    /// due, so it depends on the order by number.
    /// </summary>
    public IReadOnlyList<StreakTournamentMilestone> ClaimablePersonalMilestones => Race?.Milestones is not { } milestones ? [] :
    [
        .. milestones.Where(one => one.MilestoneNum > Race.LastClaimedMilestoneNum && one.RequiredProgress <= Race.Progress)
            .OrderBy(static one => one.MilestoneNum),
    ];

    public StreakTournamentAddProgressResult AddProgress(int delta)
    {
        if (delta < 1) return new() { Status = StreakTournamentAddProgressStatus.InvalidDelta, Data = CurrentData };
        if (Race is not { } race) return new() { Status = StreakTournamentAddProgressStatus.NoActiveRace, Data = CurrentData };
        if (IsFinished) return new() { Status = StreakTournamentAddProgressStatus.RaceFinished, Data = CurrentData };
        int previous = race.Progress;
        // The sum is done in long and capped, so points can't overflow into negative numbers. With
        // a multiplier of 3, 100 points and a delta of 10 make 130, and 30 are applied. Close to
        // int.MaxValue only what still fits is applied, which is why the next line takes the
        // difference.
        race.Progress = (int)Math.Min(previous + (long)delta * race.GetMultiplierValue(race.CurrentMultiplierStep), int.MaxValue);
        int applied = race.Progress - previous;
        AnnounceMilestones(previous);
        Persist();
        OnProgressChanged?.Invoke(race.Progress, applied);
        return new() { Data = CurrentData, AppliedDelta = applied };
    }

    public StreakTournamentRecordProgressItemResult RecordProgressItem(string itemId, int quantity)
    {
        if (string.IsNullOrEmpty(itemId)) return new() { Status = StreakTournamentRecordProgressItemStatus.UnknownItem };
        if (quantity < 1) return new() { Status = StreakTournamentRecordProgressItemStatus.InvalidQuantity };
        if (Race is not { } race) return new() { Status = StreakTournamentRecordProgressItemStatus.NoActiveRace };
        if (IsFinished) return new() { Status = StreakTournamentRecordProgressItemStatus.RaceFinished };
        if (race.ProgressItems?.GetValueOrDefault(itemId) is not { } item) return new() { Status = StreakTournamentRecordProgressItemStatus.UnknownItem };
        if (item.EarnedScore < 1) return new() { Status = StreakTournamentRecordProgressItemStatus.MisconfiguredItem, Data = CurrentData };
        // The product is capped before the cast, and AddProgress then applies the streak: 3 items
        // of 5 points at a multiplier of 2 earn 30. The checks above cover all that AddProgress
        // could refuse, so its status isn't looked at.
        StreakTournamentAddProgressResult added = AddProgress((int)Math.Min((long)quantity * item.EarnedScore, int.MaxValue));
        return new() { Data = added.Data, EarnedScore = added.AppliedDelta };
    }

    public StreakTournamentStreakWinResult RecordStreakWin()
    {
        if (Race is not { } race) return new() { Status = StreakTournamentStreakWinStatus.NoActiveRace };
        if (IsFinished) return new() { Status = StreakTournamentStreakWinStatus.RaceFinished, Data = CurrentData };
        // Steps are indexes into the multipliers: with three of them, step 2 is the last and a
        // further win changes nothing. A missing or empty list gives -1 here, so even step 0 is
        // refused.
        if (race.CurrentMultiplierStep >= (race.StreakMultipliers?.Count ?? 0) - 1)
            return new() { Status = StreakTournamentStreakWinStatus.MaxMultiplierReached, Data = CurrentData };
        int step = ++race.CurrentMultiplierStep, value = race.GetMultiplierValue(step);
        Persist();
        OnStreakMultiplierAdvanced?.Invoke(step, value);
        return new() { Data = CurrentData, NewMultiplierStep = step, MultiplierValue = value };
    }

    public StreakTournamentStreakLossResult RecordStreakLoss()
    {
        if (Race is not { } race) return new() { Status = StreakTournamentStreakLossStatus.NoActiveRace };
        if (IsFinished) return new() { Status = StreakTournamentStreakLossStatus.RaceFinished, Data = CurrentData };
        race.CurrentMultiplierStep = 0;
        Persist();
        OnStreakBroken?.Invoke(0);
        return new() { Data = CurrentData, MultiplierValue = race.GetMultiplierValue(0) };
    }

    public StreakTournamentClaimMilestoneResult ClaimPersonalMilestone(int milestoneNum)
    {
        if (Race is not { } race) return new() { Status = StreakTournamentClaimMilestoneStatus.NoActiveRace };
        if (IsFinished) return Refuse(StreakTournamentClaimMilestoneStatus.NotReachable);
        if (race.LastClaimedMilestoneNum >= milestoneNum) return Refuse(StreakTournamentClaimMilestoneStatus.AlreadyClaimed);
        StreakTournamentMilestone? milestone = race.Milestones?.FirstOrDefault(one => one.MilestoneNum == milestoneNum);
        if (milestone == null || race.Progress < milestone.RequiredProgress) return Refuse(StreakTournamentClaimMilestoneStatus.NotReachable);
        // One number records all claims, so everything up to it counts as claimed. With 2 and 3
        // both open, claiming 3 first would lose the reward of 2. The list can't be empty here,
        // because the milestone asked for has just passed the same conditions.
        if (ClaimablePersonalMilestones[0].MilestoneNum < milestoneNum) return Refuse(StreakTournamentClaimMilestoneStatus.OutOfOrder);
        race.LastClaimedMilestoneNum = milestoneNum;
        _lastEmittedClaimableMilestoneNum = Math.Max(_lastEmittedClaimableMilestoneNum, milestoneNum);
        Persist();
        StreakTournamentClaimMilestoneResult result = new() { Data = CurrentData, Milestone = milestone, Rewards = new(milestone.Rewards) };
        OnPersonalMilestoneClaimed?.Invoke(milestone);
        return result;

        StreakTournamentClaimMilestoneResult Refuse(StreakTournamentClaimMilestoneStatus status) => new() { Status = status, Data = CurrentData };
    }

    /// <summary>Tells of the milestones that the player has reached since he had so many points, each once.</summary>
    void AnnounceMilestones(int previousProgress)
    {
        if (Race is not { Milestones: { } milestones } race) return;
        foreach (StreakTournamentMilestone milestone in milestones)
        {
            int number = milestone.MilestoneNum;
            // Two tests keep an announcement from coming twice: the mark of the highest number
            // announced, and the span of points just crossed. Going from 40 to 130 with milestones
            // at 50, 100 and 150 announces the first two. The mark is set before the event, so a
            // listener that adds points doesn't set off the same one again.
            if (number <= _lastEmittedClaimableMilestoneNum || number <= race.LastClaimedMilestoneNum) continue;
            if (milestone.RequiredProgress <= previousProgress || milestone.RequiredProgress > race.Progress) continue;
            _lastEmittedClaimableMilestoneNum = number;
            EmitStepReached(milestone);
            OnPersonalMilestoneClaimable?.Invoke(milestone);
        }
    }
}
