/*
 * Copies the fields of the schedule's wire messages into new records, and a configuration back
 * into its message. Instances and permanent instances come from the answer to a list call, while
 * configurations go both ways, since an upsert sends one and reads one back. The methods keep no
 * state.
 */
using Quelto.Norvek.Internal;

namespace Quelto.Norvek.FeatureInstance.Internal.Grpc;

/// <summary>Turns the backend's messages about the schedule of the live events into records, and a tester's configuration into its message.</summary>
static class FeatureInstanceMapper
{
    /// <summary>
    /// The state is cast by its number, so the order of FeatureState has to match the wire's enum.
    /// A number above 3 isn't refused: it passes through and ranks with Finished when the service
    /// picks a container's run.
    /// </summary>
    public static FeatureInstance MapInstance(Wire.FeatureInstance source) => new()
    {
        FeatureId = source.FeatureId,
        InstanceId = source.InstanceId,
        State = (FeatureState)source.State,
        AnticipationSeconds = source.AnticipationSecs,
        TimingData = PlayerMapper.MapTimingData(source.TimingData),
        ConfigVersion = source.ConfigVersion,
        Requirements = [.. source.Requirements.Select(MapRequirement)],
        ContainerId = source.ContainerId,
        ParentContainerId = source.ParentContainerId,
    };

    public static PermanentInstance MapPermanentInstance(Wire.PermanentInstance source) => new()
    {
        FeatureId = source.FeatureId,
        ContainerId = source.ContainerId,
        ConfigVersion = source.ConfigVersion,
        Requirements = [.. source.Requirements.Select(MapRequirement)],
    };

    /// <summary>
    /// An answer without a configuration has null here, and null is what the caller gets.
    /// </summary>
    public static FeatureInstanceConfig? MapConfig(Wire.FeatureInstanceConfig? source) => source == null ? null : new()
    {
        Id = source.Id,
        FeatureId = source.FeatureId,
        Name = source.Name,
        Description = source.Description,
        Value = source.Value,
        Deprecated = source.Deprecated,
    };

    /// <summary>
    /// The setters of protobuf messages throw on null strings, so a null Name goes out as empty
    /// text.
    /// </summary>
    public static Wire.FeatureInstanceConfig MapConfig(FeatureInstanceConfig source) => new()
    {
        Id = source.Id ?? "",
        FeatureId = source.FeatureId ?? "",
        Name = source.Name ?? "",
        Description = source.Description ?? "",
        Value = source.Value ?? "",
        Deprecated = source.Deprecated,
    };

    static Requirement MapRequirement(Wire.Requirement source) => new() { Type = source.Type, Value = source.Value };
}
