/*
 * Answers the game's calls about battle pass seasons by loading the caller's state, changing it
 * and sending it back whole. Calls that alter a state go through Change, which finds it, runs the
 * given action, stores the result and turns it into the wire form. A null from there means that no
 * state could be found or begun, and becomes EpicFailure. What a season offers comes from
 * BattlePassOffer, when it runs comes from Schedule.
 */
using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.LiveOps.BattlePass;

/// <summary>
/// The battle pass: through a season the player collects tokens, and for them claims rewards on a free and a paid track. Each season is an instance with a
/// state of its own. For one that isn't on and in which the caller took no part, an answer has no data but the flag EpicFailure.
/// </summary>
sealed class BattlePassService(Call call) : Wire.BattlePass.BattlePassBase
{
    public override Task<Wire.BattlePassGetConfigsResp> BattlePassGetConfigs(Wire.BattlePassGetConfigsReq request, ServerCallContext context)
    {
        Wire.BattlePassGetConfigsResp response = new();
        // No ids in the request means all seasons. An id that the schedule doesn't know is left
        // out of the answer without an error.
        foreach (LiveInstance season in Seasons.Where(season => request.InstanceIds.Count == 0 || request.InstanceIds.Contains(season.Id)))
            response.Configs[season.Id] = new() { Timing = TimingOf(season) };
        return Task.FromResult(response);
    }

    public override Task<Wire.BattlePassSyncResp> BattlePassSync(Wire.BattlePassSyncReq request, ServerCallContext context)
    {
        Wire.BattlePassData? data = Change(request.InstanceId, state => state.Merge(request));
        // The timing comes from the schedule and the data from the stored state, so a season that
        // has left the schedule can still have data while its timing is null.
        return Task.FromResult(new Wire.BattlePassSyncResp { EpicFailure = data == null, Timing = TimingOf(FindSeason(request.InstanceId)), Data = data });
    }

    /// <summary>A second time is no mistake: the game asks until it has an answer.</summary>
    public override Task<Wire.BattlePassUnlockTrackResp> BattlePassUnlockTrack(Wire.BattlePassUnlockTrackReq request, ServerCallContext context)
    {
        // An unknown track changes nothing in SetLocked. The answer then has data without that
        // track, which gives UnlockInvalidTrack; with no data at all the status stays UnlockOk and
        // EpicFailure tells the rest.
        Wire.BattlePassData? data = SetLocked(request.InstanceId, request.TrackId, false);
        return Task.FromResult(new Wire.BattlePassUnlockTrackResp
        {
            EpicFailure = data == null,
            Status = data?.Tracks.ContainsKey(request.TrackId) == false
                ? Wire.BattlePassUnlockTrackStatus.UnlockInvalidTrack
                : Wire.BattlePassUnlockTrackStatus.UnlockOk,
            Data = data,
        });
    }

    public override Task<Wire.BattlePassResetDebugResp> BattlePassResetDebug(Wire.BattlePassResetDebugReq request, ServerCallContext context)
    {
        // Has to come before Forget: for a season that has left the schedule, the stored state is
        // what makes it known.
        bool isKnown = Find(request.InstanceId) != null;
        LiveStates.Forget(call, KeyOf(request.InstanceId));
        return Task.FromResult(new Wire.BattlePassResetDebugResp { EpicFailure = !isKnown });
    }

    public override Task<Wire.BattlePassSetTokensDebugResp> BattlePassSetTokensDebug(Wire.BattlePassSetTokensDebugReq request, ServerCallContext context)
    {
        Wire.BattlePassData? data = Change(request.InstanceId, state =>
        {
            // The request replaces the whole balance, so things it doesn't name are gone. In a
            // sync they would keep their amounts.
            state.Balance.Clear();
            foreach ((string key, int amount) in request.Balance) state.Balance[key] = amount;
        });
        return Task.FromResult(new Wire.BattlePassSetTokensDebugResp { EpicFailure = data == null, Data = data });
    }

    public override Task<Wire.BattlePassSetMilestoneStatusDebugResp> BattlePassSetMilestoneStatusDebug(
        Wire.BattlePassSetMilestoneStatusDebugReq request, ServerCallContext context)
    {
        // Sets or removes the mark alone: no reward goes to the balance, unlike in a sync. An
        // unknown track or milestone leaves the state as it was.
        Wire.BattlePassData? data = Change(request.InstanceId, state => state.SetClaimed(request.TrackId, request.MilestoneNum, request.Claimed));
        return Task.FromResult(new Wire.BattlePassSetMilestoneStatusDebugResp { EpicFailure = data == null, Data = data });
    }

    public override Task<Wire.BattlePassSetTrackLockedDebugResp> BattlePassSetTrackLockedDebug(
        Wire.BattlePassSetTrackLockedDebugReq request, ServerCallContext context)
    {
        Wire.BattlePassData? data = SetLocked(request.InstanceId, request.TrackId, request.Locked);
        return Task.FromResult(new Wire.BattlePassSetTrackLockedDebugResp { EpicFailure = data == null, Data = data });
    }

    public override Task<Wire.BattlePassSetInfiniteClaimCountDebugResp> BattlePassSetInfiniteClaimCountDebug(
        Wire.BattlePassSetInfiniteClaimCountDebugReq request, ServerCallContext context)
    {
        // The count may also go down here, and the balance doesn't follow it. A sync takes over
        // higher counts only and books their cost and rewards.
        Wire.BattlePassData? data = Change(request.InstanceId, state => state.InfiniteClaims = request.InfiniteClaimCount);
        return Task.FromResult(new Wire.BattlePassSetInfiniteClaimCountDebugResp { EpicFailure = data == null, Data = data });
    }

    IEnumerable<LiveInstance> Seasons => Schedule.Instances(call).Where(static instance => instance.Feature == Features.BattlePass);

    LiveInstance? FindSeason(string id) => Seasons.FirstOrDefault(season => season.Id == id);

    Wire.TimingData? TimingOf(LiveInstance? season) => season == null ? null : Schedule.Timing(call, season.Starts, season.Ends);

    Wire.BattlePassData? SetLocked(string instance, string track, bool isLocked) => Change(instance, state =>
    {
        // A new state has an entry in Claimed for each track on offer, even with nothing claimed,
        // so its keys tell which tracks exist. Without that check OpenTracks would collect unknown
        // names.
        if (isLocked) state.OpenTracks.Remove(track);
        else if (state.Claimed.ContainsKey(track)) state.OpenTracks.Add(track);
    });

    Wire.BattlePassData? Change(string instance, Action<BattlePassState> change)
    {
        // When there is no state the action doesn't run and nothing is stored. Otherwise the state
        // is stored even if the action changed nothing, so a first sync is enough to take part.
        if (Find(instance) is not { } state) return null;
        change(state);
        LiveStates.Keep(call, KeyOf(instance), state);
        return state.ToWire();
    }

    /// <summary>
    /// A stored state comes first, so a player who took part can still claim after the season has
    /// left the schedule. Without one, the season has to be in the schedule to get a fresh state,
    /// which isn't stored until Change keeps it.
    /// </summary>
    BattlePassState? Find(string instance) => LiveStates.Find<BattlePassState>(call, KeyOf(instance)) ?? (FindSeason(instance) == null ? null : new());

    /// <summary>The key of a season's state. All live events keep theirs in one table, so the event's name keeps them apart.</summary>
    static string KeyOf(string instance) => $"{Features.BattlePass}/{instance}";
}
