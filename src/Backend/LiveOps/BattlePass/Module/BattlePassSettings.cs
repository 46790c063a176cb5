using System.Text.Json.Serialization;
using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.BattlePass.Settings;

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
