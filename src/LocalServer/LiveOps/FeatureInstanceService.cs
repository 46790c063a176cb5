/*
 * Lists the scheduled and the permanent live events, and stores what testers change about them.
 * The list is built anew for each request from Schedule and Features, with the state of an event
 * worked out from the server's clock. The debug methods write to tables of their own; a parent set
 * there comes back through ToWire, which looks it up for each instance. Settings are a separate
 * matter: they are stored, listed and deleted in featureConfigs, and the list of events doesn't
 * read them.
 */
using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.LiveOps;

/// <summary>Tells the game which live events are on. Testers may start and end some, and change their settings.</summary>
sealed class FeatureInstanceService(Call call) : Wire.FeatureInstanceService.FeatureInstanceServiceBase
{
    const string ConfigVersion = "1";

    public override Task<Wire.FeatureInstanceListResp> FeatureInstanceList(Wire.FeatureInstanceListReq request, ServerCallContext context)
    {
        // Closed features are missing from both lists, scheduled and permanent, so the game
        // doesn't hear of them here.
        ISet<string> closed = call.Options.ClosedFeatures;
        return Task.FromResult(new Wire.FeatureInstanceListResp
        {
            Instances = { Schedule.Instances(call).Where(instance => !closed.Contains(instance.Feature)).Select(ToWire) },
            PermanentInstances =
            {
                Features.Permanent.Where(one => !closed.Contains(one.Feature)).Select(static one => new Wire.PermanentInstance
                {
                    FeatureId = one.Feature, ContainerId = one.Container, ConfigVersion = ConfigVersion,
                }),
            },
        });
    }

    public override Task<Wire.FeatureInstanceDebugScheduleContainerResp> FeatureInstanceDebugScheduleContainer(
        Wire.FeatureInstanceDebugScheduleContainerReq request, ServerCallContext context)
    {
        // The same new id is given back as the container and as its one instance.
        string id = Guid.NewGuid().ToString();
        // The start counts from the server's clock and the end from the start: at second 1,000, a
        // start in 60 with a duration of 3,600 gives 1,060 to 4,660.
        long starts = call.Now + request.StartInSecs;
        call.Run("INSERT INTO extraContainers (id, feature, starts, ends) VALUES (@id, @FeatureId, @starts, @Ends)",
            new { id, request.FeatureId, starts, Ends = starts + request.DurationSecs });
        return Task.FromResult(new Wire.FeatureInstanceDebugScheduleContainerResp { ContainerId = id, InstanceIds = { id } });
    }

    public override Task<Wire.FeatureInstanceDebugEndResp> FeatureInstanceDebugEnd(Wire.FeatureInstanceDebugEndReq request, ServerCallContext context)
    {
        // OR IGNORE skips a row that the table's uniqueness rules refuse, so ending an instance
        // again is no error and the first time stands. The id isn't compared with the schedule.
        call.Run("INSERT OR IGNORE INTO endedInstances (id, time) VALUES (@InstanceId, @Now)", new { request.InstanceId, call.Now });
        return Task.FromResult(new Wire.FeatureInstanceDebugEndResp());
    }

    public override Task<Wire.FeatureInstanceDebugSetParentResp> FeatureInstanceDebugSetParent(
        Wire.FeatureInstanceDebugSetParentReq request, ServerCallContext context)
    {
        // Writes a row for each container, and one that replaces an earlier row gives the
        // container its new parent. No containers means no change.
        foreach (string container in request.ContainerIds)
            call.Run("INSERT OR REPLACE INTO containerParents (container, parent) VALUES (@container, @ParentContainerId)",
                new { container, request.ParentContainerId });
        return Task.FromResult(new Wire.FeatureInstanceDebugSetParentResp());
    }

    /// <summary>The settings of the named events, or of all when none is named.</summary>
    public override Task<Wire.FeatureInstanceGetConfigsResp> FeatureInstanceGetConfigs(Wire.FeatureInstanceGetConfigsReq request, ServerCallContext context) =>
        Task.FromResult(new Wire.FeatureInstanceGetConfigsResp
        {
            Configs = { call.List<Config>("SELECT * FROM featureConfigs WHERE @FeatureId IN ('', feature) ORDER BY rowid", request).Select(static one => one.ToWire()) },
        });

    public override Task<Wire.FeatureInstanceUpsertConfigResp> FeatureInstanceUpsertConfig(
        Wire.FeatureInstanceUpsertConfigReq request, ServerCallContext context)
    {
        // A message field that the caller didn't set is null in Protobuf. Refusing here comes
        // before anything is written.
        if (request.Config == null) throw new Refusal(StatusCode.InvalidArgument, "no configuration");
        // An empty id asks for a new configuration, a given one replaces what is stored under it.
        // The new id is put into the request's own message, which is also the answer, so that the
        // caller learns it.
        if (request.Config.Id.Length == 0) request.Config.Id = Guid.NewGuid().ToString();
        // The values are taken from the message's properties by name. In SQLite a replaced row is
        // deleted and inserted again with a new rowid, so a changed configuration moves to the end
        // of the list, which is ordered by rowid.
        call.Run("""
            INSERT OR REPLACE INTO featureConfigs (id, feature, name, description, value, deprecated)
            VALUES (@Id, @FeatureId, @Name, @Description, @Value, @Deprecated)
            """, request.Config);
        return Task.FromResult(new Wire.FeatureInstanceUpsertConfigResp { Config = request.Config });
    }

    public override Task<Wire.FeatureInstanceDeleteConfigResp> FeatureInstanceDeleteConfig(Wire.FeatureInstanceDeleteConfigReq request, ServerCallContext context)
    {
        // An unknown id deletes nothing and gets the same answer.
        call.Run("DELETE FROM featureConfigs WHERE id = @ConfigId", request);
        return Task.FromResult(new Wire.FeatureInstanceDeleteConfigResp());
    }

    /// <summary>
    /// Asks the database for the parent once per instance. A container without a parent gets an
    /// empty string, because string fields in Protobuf refuse null.
    /// </summary>
    Wire.FeatureInstance ToWire(LiveInstance instance) => new()
    {
        FeatureId = instance.Feature,
        InstanceId = instance.Id,
        State = instance.StateAt(call.Now),
        TimingData = Schedule.Timing(call, instance.Starts, instance.Ends),
        ConfigVersion = ConfigVersion,
        ContainerId = instance.Container,
        ParentContainerId = call.Find<string>("SELECT parent FROM containerParents WHERE container = @Container", instance) ?? "",
    };

    /// <summary>
    /// A row of featureConfigs. The property names follow the columns that SELECT * brings, so they
    /// have to change together. The column is called feature but the message says FeatureId, which
    /// is why rows aren't read straight into the message.
    /// </summary>
    sealed class Config
    {
        public string Id { get; init; } = "";
        public string Feature { get; init; } = "";
        public string Name { get; init; } = "";
        public string Description { get; init; } = "";
        public string Value { get; init; } = "";
        public bool Deprecated { get; init; }

        public Wire.FeatureInstanceConfig ToWire() =>
            new() { Id = Id, FeatureId = Feature, Name = Name, Description = Description, Value = Value, Deprecated = Deprecated };
    }
}
