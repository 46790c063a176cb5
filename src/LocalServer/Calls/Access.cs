namespace LocalServer.Calls;

/// <summary>What a caller has to show.</summary>
enum Access
{
    Nothing,
    ServerKey,
    Session,

    /// <summary>A session, at a server that was started for debugging.</summary>
    DebugSession,
}

static class AccessRules
{
    static readonly HashSet<string> ForAnybody = ["Echo", "Version", "ServerTime"];

    /// <summary>They change things for everybody, though their names don't say so.</summary>
    static readonly HashSet<string> ForOperators =
    [
        "AddUpdateCheckRule", "RemoveUpdateCheckRule", "ClearAllUpdateCheckRules",
        "UpdateCompetitiveEventsMinVersion", "ResetCompetitiveEventsMinVersion",
        "FeatureInstanceUpsertConfig", "FeatureInstanceDeleteConfig",
    ];

    /// <param name="method">As "/norvek.api.Norvek/Echo".</param>
    public static Access Of(string method)
    {
        string name = method[(method.LastIndexOf('/') + 1)..];
        if (method.StartsWith("/local.Games/", StringComparison.Ordinal)) return Access.ServerKey;
        if (method.StartsWith("/norvek.api.Norvek/", StringComparison.Ordinal) && name != "OnSessionInit")
            return ForAnybody.Contains(name) ? Access.Nothing : Access.ServerKey;
        return ForOperators.Contains(name) || name.Contains("Debug", StringComparison.Ordinal) ? Access.DebugSession : Access.Session;
    }
}
