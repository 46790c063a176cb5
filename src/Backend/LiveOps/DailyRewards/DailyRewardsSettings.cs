using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.DailyRewards.Settings;

/// <summary>Whether this build has daily rewards, and looks for them after each sign-in.</summary>
public interface IDailyRewardsSettings : IFeatureSettings;

/// <inheritdoc cref="IDailyRewardsSettings"/>
public sealed class DailyRewardsSettingsAsset : FeatureSettingsAsset<DailyRewardsSettingsAsset>, IDailyRewardsSettings;
