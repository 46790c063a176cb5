/*
 * Matches a game's version against the rules in updateRules and keeps a minimum version for
 * competitive events in the table settings. UpdateCheck loads the rules of one platform and leaves
 * the comparison to Versions; the calls that change rules share Changed, which tells whether a row
 * was affected. The minimum version is only stored and handed out here, and plays no part in
 * UpdateCheck.
 */
using Google.Protobuf.WellKnownTypes;
using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Releases;

/// <summary>Tells a game whether its version should or must be updated. Testers make the rules for that.</summary>
sealed class UpdateCheckService(Call call) : Wire.UpdateCheck.UpdateCheckBase
{
    /// <summary>
    /// The name of the row in settings. Reading, updating and resetting all use it, so with another
    /// text a value already stored would no longer be found.
    /// </summary>
    const string MinimumForEvents = "minimum version for competitive events";

    sealed class Rule
    {
        public string FromVersion { get; init; } = "";
        public string ToVersion { get; init; } = "";
        public Wire.UpdateCheckAction Action { get; init; }
    }

    /// <summary>The first rule whose range holds the version.</summary>
    public override Task<Wire.UpdateCheckResponse> UpdateCheck(Wire.UpdateCheckRequest request, ServerCallContext context)
    {
        // The order decides where ranges overlap: if 1.0 to 1.9 was added before 1.5 to 2.0,
        // version 1.7 follows the former. The range is tested here and not in SQL, where a
        // comparison of texts would put 1.10 below 1.9.
        Rule? rule = call.List<Rule>("SELECT * FROM updateRules WHERE platform = @Platform ORDER BY rowid", new { request.Platform })
            .FirstOrDefault(rule => Versions.IsWithin(request.CurrentVersion, rule.FromVersion, rule.ToVersion));
        // No matching rule means None. A rule can carry None itself and then shields its range
        // from the rules after it.
        Wire.UpdateCheckResponse response = new() { Action = rule?.Action ?? Wire.UpdateCheckAction.None };
        if (response.Action != Wire.UpdateCheckAction.None) response.UpdateUrl = call.Options.UpdateUrl;
        return Task.FromResult(response);
    }

    public override Task<BoolValue> AddUpdateCheckRule(Wire.UpdateCheckRuleRequest request, ServerCallContext context) => Changed("""
        INSERT OR IGNORE INTO updateRules (platform, fromVersion, toVersion, action) VALUES (@Platform, @VersionStart, @VersionEnd, @Action)
        """, request);

    /// <summary>
    /// All four values must match, so a rule with the same range but another action stays.
    /// </summary>
    public override Task<BoolValue> RemoveUpdateCheckRule(Wire.UpdateCheckRuleRequest request, ServerCallContext context) => Changed("""
        DELETE FROM updateRules WHERE platform = @Platform AND fromVersion = @VersionStart AND toVersion = @VersionEnd AND action = @Action
        """, request);

    public override Task<BoolValue> ClearAllUpdateCheckRules(Empty request, ServerCallContext context) => Changed("DELETE FROM updateRules", null);

    /// <summary>
    /// False means that nothing changed, as when a rule to remove doesn't exist or the table was
    /// already empty.
    /// </summary>
    Task<BoolValue> Changed(string sql, object? values) => Task.FromResult(new BoolValue { Value = call.Run(sql, values) > 0 });

    public override Task<Wire.GetCompetitiveEventsMinVersionResp> GetCompetitiveEventsMinVersion(
        Wire.GetCompetitiveEventsMinVersionReq request, ServerCallContext context) => Task.FromResult(new Wire.GetCompetitiveEventsMinVersionResp
        {
            MinVersionCompetitiveEvents = call.Find<string>("SELECT value FROM settings WHERE name = @MinimumForEvents", new { MinimumForEvents }) ?? "",
        });

    public override Task<Wire.UpdateCompetitiveEventsMinVersionResp> UpdateCompetitiveEventsMinVersion(
        Wire.UpdateCompetitiveEventsMinVersionReq request, ServerCallContext context)
    {
        string version = request.MinVersionCompetitiveEvents;
        call.Run("INSERT OR REPLACE INTO settings (name, value) VALUES (@MinimumForEvents, @version)", new { MinimumForEvents, version });
        return Task.FromResult(new Wire.UpdateCompetitiveEventsMinVersionResp { MinVersionCompetitiveEvents = version });
    }

    public override Task<Wire.ResetCompetitiveEventsMinVersionResp> ResetCompetitiveEventsMinVersion(
        Wire.ResetCompetitiveEventsMinVersionReq request, ServerCallContext context)
    {
        // From here on GetCompetitiveEventsMinVersion answers with an empty string again.
        call.Run("DELETE FROM settings WHERE name = @MinimumForEvents", new { MinimumForEvents });
        return Task.FromResult(new Wire.ResetCompetitiveEventsMinVersionResp());
    }
}
