using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.DailyRewards.Settings;

public interface IDailyRewardsSettings : IFeatureSettings;

/// <inheritdoc cref="IDailyRewardsSettings"/>
public sealed class DailyRewardsSettingsAsset : FeatureSettingsAsset<DailyRewardsSettingsAsset>, IDailyRewardsSettings;
