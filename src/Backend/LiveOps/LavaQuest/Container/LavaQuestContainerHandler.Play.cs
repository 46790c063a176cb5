/*
 * Moves the current run between its states: Active to Won to Claimed, or Active to Lost and, with
 * Resurrect, back to Active. A move first checks the run's state and hands back a refusing status
 * if it doesn't fit, with nothing changed. Otherwise it alters the run in place, calls Persist,
 * and only then raises its own event, so a listener finds the new state already in the cache and
 * may make the next move at once.
 */
namespace Quelto.Norvek.LavaQuest.Internal;

// What the player does in a run of the lava quest. It happens on this device alone, and the server hears of it with the next synchronisation.
sealed partial class LavaQuestContainerHandler
{
    /// <summary>
    /// Kept per container, not per run. ApplyServerSnapshot clears both when the server gives a
    /// TotalLevels above 0, so a length that goes missing again is logged again.
    /// </summary>
    bool _warnedInferredQuestLengthFromCurve, _warnedUnresolvableQuestLength;

    /// <summary>
    /// Without a run the target is 1, and ProgressTo answers NoActiveRun.
    /// </summary>
    public LavaQuestLevelWinResult LevelWin() => ProgressTo((Run?.CurrentStep ?? 0) + 1);

    /// <summary>
    /// The target is the total of levels won, not an increment. With 7 levels and the run at 2, a
    /// target of 5 gives Ok, 2 is refused, and 9 completes the quest and leaves CurrentStep at 9.
    /// </summary>
    public LavaQuestLevelWinResult ProgressTo(int targetStepNum)
    {
        if (ActiveRun is not { } run) return new() { Status = LavaQuestLevelWinStatus.NoActiveRun };
        if (targetStepNum <= run.CurrentStep)
        {
            Log.Warn($"ProgressTo refused: target={targetStepNum} is not strictly greater than " +
                $"current={run.CurrentStep} (container '{ContainerId}', run {run.RunId}). Progress can only move forward; call is ignored.");
            return new() { Status = LavaQuestLevelWinStatus.InvalidProgress, Data = CurrentData };
        }
        run.CurrentStep = targetStepNum;
        RefreshSurvivors(run);
        int total = GetEffectiveTotalLevels();
        if (total == 0)
        {
            Log.Warn($"ProgressTo: cannot determine total levels for container '{ContainerId}'. " +
                "Ensure the server always returns Info.TotalLevels. Completion deferred to next Sync.");
            // The step is saved although nobody can tell whether it wins: the run stays Active,
            // and the next synchronisation reports the step.
            Persist();
            return new() { Status = LavaQuestLevelWinStatus.IndeterminateTotal, Data = CurrentData };
        }
        bool isComplete = run.CurrentStep >= total;
        if (isComplete)
        {
            run.State = LavaQuestRunState.Won;
            // A copy, so that later changes to the reward don't reach the quest's rules. Without a
            // prize in Info the run is won all the same, and EarnedReward stays as it was.
            if (CurrentData!.Info?.Prize is { } prize) run.EarnedReward = new(prize);
        }
        EmitStepReached(total);
        Persist();
        if (isComplete) OnRunWon?.Invoke(run);
        return new() { Status = isComplete ? LavaQuestLevelWinStatus.QuestComplete : LavaQuestLevelWinStatus.Ok, Data = CurrentData };
    }

    public LavaQuestLevelLoseResult LevelLose()
    {
        if (ActiveRun is not { } run) return new() { Status = LavaQuestLevelLoseStatus.NoActiveRun };
        run.State = LavaQuestRunState.Lost;
        // The player was one of the survivors.
        if (run.CurrentStep >= 0 && run.CurrentStep < run.SurvivorsPerStep.Count)
            run.SurvivorsPerStep[run.CurrentStep] = Math.Max(0, run.SurvivorsPerStep[run.CurrentStep] - 1);
        // Has to follow the subtraction. With survivors 100, 60, 30 and a defeat at step 1, the
        // list holds 59 there, and CurrentSurvivors becomes 59, too.
        RefreshSurvivors(run);
        SeedLostCooldownSidecarsFromFailureConfig(nameof(LevelLose));
        EmitStreakBroken();
        Persist();
        OnRunLost?.Invoke(run);
        return new() { Data = CurrentData };
    }

    public LavaQuestResurrectResult Resurrect()
    {
        if (Run == null) return new() { Status = LavaQuestResurrectStatus.NoActiveRun };
        if (LostRun is not { } run) return new() { Status = LavaQuestResurrectStatus.NoLostRun };
        // CanResurrect is false without a lost run as well, so the checks above must come first to
        // give the right reason. With MaxResurrect 1, a count of 0 passes and 1 is refused;
        // without settings the limit is 0.
        if (!CanResurrect) return new() { Status = LavaQuestResurrectStatus.LimitReached };
        run.State = LavaQuestRunState.Active;
        // IsOutdated relies on this count: a late answer that still says Lost with a count of 0 is
        // ignored once it is 1 here.
        run.ResurrectCount++;
        // The length of the pause may stay: it says nothing without a defeat.
        _cache.LostAtUtcByContainerId.Remove(ContainerId);
        _cache.TrueLossAtUtcByContainerId.Remove(ContainerId);
        // While the first flag is true, ShouldConfirmCooldownSoon stays false, so it mustn't
        // outlive the defeat it belongs to.
        _cooldownEstimateIsServerAuthoritative = _postDefeatCooldownElapsedConfirmed = false;
        RefreshSurvivors(run);
        EmitStreakResurrected();
        Persist();
        OnRunResurrected?.Invoke(run);
        return new() { Data = CurrentData };
    }

    public LavaQuestClaimResult Claim()
    {
        // Comes before the check for a won run: after a claim the state is Claimed, and a second
        // call would otherwise get NoWonRun instead of Already.
        if (Run is { Claimed: true }) return new() { Status = LavaQuestClaimStatus.Already };
        if (Run is not { State: LavaQuestRunState.Won } run) return new() { Status = LavaQuestClaimStatus.NoWonRun };
        (run.Claimed, run.State) = (true, LavaQuestRunState.Claimed);
        Persist();
        // The caller gets a copy, taken before listeners run, so neither can alter the other's
        // rewards.
        LavaQuestClaimResult result = new() { Rewards = new(run.EarnedReward ?? []), Data = CurrentData };
        OnRewardClaimed?.Invoke(run);
        return result;
    }

    /// <summary>How many levels win the run: what the server said, or else as many as it has numbers of survivors. 0 when nothing tells.</summary>
    int GetEffectiveTotalLevels()
    {
        if (Run is not { } run) return 0;
        // The server's number goes before the survivors' count, which is logged only when it
        // decides a win, not at each step on the way.
        if (CurrentData!.Info is { TotalLevels: > 0 } info) return info.TotalLevels;
        int steps = run.SurvivorsPerStep.Count;
        if (steps == 0) WarnOnce(ref _warnedUnresolvableQuestLength,
            "Info.TotalLevels is 0 and SurvivorsPerStep is empty; the quest cannot complete locally until Sync provides authoritative metadata.");
        else if (run.CurrentStep >= steps) WarnOnce(ref _warnedInferredQuestLengthFromCurve,
            $"Info.TotalLevels is 0; inferring quest length {steps} from SurvivorsPerStep.Count to complete the run locally.");
        return steps;
    }

    void WarnOnce(ref bool isWarned, string text)
    {
        if (!isWarned) Log.Warn($"Container '{ContainerId}': {text}");
        isWarned = true;
    }
}
