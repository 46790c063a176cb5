using System.Globalization;
using System.Text.Json;
using Engine.Assets;

namespace Boot.Patch;

/// <summary>
/// What the first window says, in the player's language. The table of all texts lies in the package that the window waits for, so the
/// builder lays a copy of these rows beside the window.
/// </summary>
public sealed class StartTexts
{
    public const string Path = "Assets/Resources/Texts.json";

    /// <summary>Texts that other screens have, too.</summary>
    public const string Ok = "UIEdit3", Retry = "UIMessageBoxScript3", Percent = "tansuodub";

    readonly Dictionary<string, Dictionary<string, string>> rows =
        JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, string>>>(((TextAsset)AssetLoader.Find(GameStart.BuiltIn)!.Load(Path).Asset!).Text)!;
    readonly string column = LocalizationManager.GetCurCountryCode().ToUpperInvariant();

    /// <summary>Whether the window needs this row of the table.</summary>
    public static bool Has(string key) => key is Ok or Retry or Percent || key.StartsWith("Start", StringComparison.Ordinal);

    public string Get(string key, params object[] args) => string.Format(CultureInfo.CurrentCulture, rows[key][column], args);
}
