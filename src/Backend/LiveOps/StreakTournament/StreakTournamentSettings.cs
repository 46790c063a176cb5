using System.Text.Json.Serialization;
using Engine.Drawing;
using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.StreakTournament.Settings;

public interface IStreakTournamentSettings : IFeatureSettings
{
    /// <summary>Faces for the participants that have none.</summary>
    IReadOnlyList<Sprite> BotPortraits { get; }
}

/// <inheritdoc cref="IStreakTournamentSettings"/>
public sealed class StreakTournamentSettingsAsset : FeatureSettingsAsset<StreakTournamentSettingsAsset>, IStreakTournamentSettings
{
    [JsonInclude, JsonPropertyName("_botPortraits")] string[] _botPortraits = [];
    Sprite[]? portraits;

    /// <summary>Gives the picture at a path of the application's. It has to be there when somebody first asks for the portraits.</summary>
    public static Func<string, Sprite?> LoadPortrait { get; set; } = static _ => null;

    [JsonIgnore] public IReadOnlyList<Sprite> BotPortraits => portraits ??= [.. _botPortraits.Select(LoadPortrait).OfType<Sprite>()];
}
