namespace Quelto.Norvek;

public enum MobilePlatform { Android, Ios }

/// <summary>What the backend wants a version to do: it must be updated, should be, or is fine.</summary>
public enum UpdateCheckAction { Force, Recommend, None }

public class UpdateCheckResponse
{
    /// <summary>Where the update is; may be empty.</summary>
    public string? UpdateUrl { get; set; }
    public UpdateCheckAction Action { get; set; }
}

public class CompetitiveEventsMinVersionResp
{
    /// <summary>Lower versions may not take part in competitions.</summary>
    public string? MinVersionCompetitiveEvents { get; set; }
}

/// <summary>Asks whether this version is still good. All that changes a rule is allowed by servers for developers only.</summary>
public interface IUpdateCheckClient : INorvekClient
{
    Task<CompetitiveEventsMinVersionResp> GetCompetitiveEventsMinVersion(CancellationToken cancellationToken = default);
    Task<CompetitiveEventsMinVersionResp> UpdateCompetitiveEventsMinVersion(string minVersionCompetitiveEvents, CancellationToken cancellationToken = default);
    Task ResetCompetitiveEventsMinVersion(CancellationToken cancellationToken = default);
    Task<UpdateCheckResponse> UpdateCheck(MobilePlatform platform, string currentVersion, CancellationToken cancellationToken = default);
    Task<bool> AddUpdateCheckRule(
        MobilePlatform platform, string versionStart, string versionEnd, UpdateCheckAction action, CancellationToken cancellationToken = default);
    Task<bool> RemoveUpdateCheckRule(
        MobilePlatform platform, string versionStart, string versionEnd, UpdateCheckAction action, CancellationToken cancellationToken = default);
    Task<bool> ClearAllUpdateCheckRules(CancellationToken cancellationToken = default);
}
