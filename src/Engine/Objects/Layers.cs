namespace Engine;

/// <summary>
/// Groups into which the game sorts its objects, 32 at most: a collider can leave some out, and a camera shows only its own. A mask stands for several and
/// has one bit for each.
/// </summary>
public static class Layers
{
    /// <summary>The mask of all layers.</summary>
    public const int All = ~0;

    static string[] names = [];

    public static void Define(params string[] layers)
    {
        if (layers.Length > 32) throw new ArgumentException("There are at most 32 layers.", nameof(layers));
        names = layers;
    }

    /// <summary>The layer's number; -1 for an unknown name.</summary>
    public static int Number(string name) => Array.IndexOf(names, name);

    public static string NameOf(int number) => (uint)number < (uint)names.Length ? names[number] : "";

    /// <summary>The layers' bits together; unknown names are left out.</summary>
    public static int Mask(params ReadOnlySpan<string> layers)
    {
        int mask = 0;
        foreach (string layer in layers)
            if (Number(layer) is >= 0 and int number) mask |= 1 << number;
        return mask;
    }
}
