using System.Text.Json.Serialization;
using Engine.Assets;
using Engine.Drawing;
using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.StreakTournament.Settings;

public interface IStreakTournamentSettings : IFeatureSettings
{
    /// <summary>Faces for the participants whom the server makes up.</summary>
    IReadOnlyList<Sprite> BotPortraits { get; }
}

/// <inheritdoc cref="IStreakTournamentSettings"/>
public sealed class StreakTournamentSettingsAsset : FeatureSettingsAsset<StreakTournamentSettingsAsset>, IStreakTournamentSettings
{
    [JsonInclude, JsonPropertyName("_botPortraits")] string[] _botPortraits = [];
    Sprite[]? portraits;

    /// <summary>The portraits are the application's pictures, which can't be read before its package is open: until then there are none.</summary>
    [JsonIgnore]
    public IReadOnlyList<Sprite> BotPortraits => AssetLoader.Default is { } pictures
        ? portraits ??= [.. _botPortraits.Select(path => pictures.Load(path).Asset).OfType<Sprite>()]
        : [];
}

/// <summary>The settings as long as the module hasn't read the record that ships with the game.</summary>
public sealed class StreakTournamentSettingsFallback : IStreakTournamentSettings
{
    public static readonly StreakTournamentSettingsFallback Instance = new();

    public bool Enabled => true;
    public bool AutoInitializeOnAuth => true;
    public IReadOnlyList<Sprite> BotPortraits => [];
}
