/*
 * Gives the lava quest a settings type of its own, which LavaQuestModule.Initialize asks for.
 */
using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.LavaQuest.Settings;

public interface ILavaQuestSettings : IFeatureSettings;

/// <inheritdoc cref="ILavaQuestSettings"/>
public sealed class LavaQuestSettingsAsset : FeatureSettingsAsset<LavaQuestSettingsAsset>, ILavaQuestSettings;
