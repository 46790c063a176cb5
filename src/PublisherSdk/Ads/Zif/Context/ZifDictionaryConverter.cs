using System.Globalization;

namespace Quelto.ZIF.ContextSDK;

/// <summary>Reads the context signals of libraries that deliver everything as text.</summary>
public static class ZifDictionaryConverter
{
    /// <summary>Keeps all keys in their order, each with the first kind of value that its text can be read as.</summary>
    public static Dictionary<string, object> ConvertValues(Dictionary<string, string> input)
    {
        Dictionary<string, object> values = [];
        foreach ((string key, string text) in input) values[key] = Convert(text);
        return values;
    }

    static object Convert(string text)
    {
        if (bool.TryParse(text, out bool isTrue)) return isTrue;
        if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int whole)) return whole;
        return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : text;
    }
}
