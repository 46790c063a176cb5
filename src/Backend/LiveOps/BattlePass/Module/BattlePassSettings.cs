using System.Text.Json.Serialization;
using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.BattlePass.Settings;

/// <summary>Whether this build has a battle pass, looks for it after each sign-in, and which of its tracks is paid for.</summary>
public interface IBattlePassSettings : IFeatureSettings
{
    /// <summary>The track that is paid for.</summary>
    string? PremiumTrackId { get; }
}

/// <inheritdoc cref="IBattlePassSettings"/>
public sealed class BattlePassSettingsAsset : FeatureSettingsAsset<BattlePassSettingsAsset>, IBattlePassSettings
{
    [JsonInclude, JsonPropertyName("_premiumTrackId")] public string? PremiumTrackId { get; private set; } = BattlePassSettingsConstants.DefaultPremiumTrackId;
}

public static class BattlePassSettingsConstants
{
    public const string DefaultPremiumTrackId = "battlepass_premium";
}
