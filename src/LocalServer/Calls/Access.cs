namespace LocalServer.Calls;

/// <summary>What a caller has to show.</summary>
enum Access
{
    Nothing,
    ServerKey,
    Session,

    /// <summary>A session, at a server that was started for debugging: these calls change things for everybody, or for others.</summary>
    DebugSession,
}
