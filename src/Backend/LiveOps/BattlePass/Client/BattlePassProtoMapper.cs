using Quelto.Norvek.Internal;

namespace Quelto.Norvek.BattlePass.Internal.Grpc;

/// <summary>Turns what the backend says about battle passes into the game's own records.</summary>
static class BattlePassProtoMapper
{
    /// <summary>An epic failure is the backend's word for a request that it can't answer at all: it doesn't know the season.</summary>
    public static void ThrowIfEpicFailure(bool epicFailure)
    {
        if (epicFailure) throw new InvalidOperationException("Server returned an epic failure for the Battle Pass request.");
    }

    /// <summary>The battle pass that came with an answer, if one did.</summary>
    public static BattlePassData? MapAnswer(bool epicFailure, Wire.BattlePassData? source)
    {
        ThrowIfEpicFailure(epicFailure);
        return MapData(source);
    }

    public static BattlePassData? MapData(Wire.BattlePassData? source) => source == null ? null : new()
    {
        Balance = new(source.Balance),
        Tracks = source.Tracks.ToDictionary(static track => track.Key, static track => MapTrack(track.Value)),
        InfiniteClaimCount = source.InfiniteClaimCount,
        Tags = new(source.Tags),
        InfiniteReward = MapInfiniteRewardConfig(source.InfiniteReward),
    };

    public static Dictionary<string, BattlePassConfig> MapConfigs(Wire.BattlePassGetConfigsResp source) =>
        source.Configs.ToDictionary(static config => config.Key, static config => MapConfig(config.Value));

    static BattlePassConfig MapConfig(Wire.BattlePassConfig source) => new() { Timing = PlayerMapper.MapTimingData(source.Timing) };

    static BattlePassTrackData MapTrack(Wire.BattlePassTrackData source) => new()
    {
        Locked = source.Locked, Milestones = source.Milestones.ToDictionary(static one => one.Key, static one => MapMilestone(one.Value)),
    };

    static BattlePassMilestoneData MapMilestone(Wire.BattlePassMilestoneData source) => new()
    {
        Status = source.Claimed ? BattlePassMilestoneStatus.Claimed : BattlePassMilestoneStatus.Unclaimed,
        Tags = new(source.Tags),
        Requirements = new(source.Requirements),
        Rewards = new(source.Rewards),
    };

    static BattlePassInfiniteRewardConfig? MapInfiniteRewardConfig(Wire.BattlePassInfiniteRewardConfig? source) => source == null ? null : new()
    {
        Enabled = source.Enabled, Requirements = new(source.Requirements), Rewards = new(source.Rewards), MaxClaims = source.MaxClaims,
    };
}
