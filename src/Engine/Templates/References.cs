using System.Diagnostics.CodeAnalysis;

namespace Engine.Templates;

/// <summary>An object, component or asset by its key.</summary>
[TemplateRecord]
public sealed class ReferenceEntry
{
    public string Key = "";
    public SceneObject? Object;
    public EngineObject? Asset;

    public EngineObject? Value => Object ?? Asset;
}

/// <summary>
/// Finds the parts of a template by key. The root of every template has one, so that code never depends on where in the tree
/// a part stands.
/// </summary>
public class References : Component
{
    [Content] public List<ReferenceEntry> Entries = [];

    readonly Dictionary<string, EngineObject> byKey = new(StringComparer.Ordinal);

    public bool TryFind(string key, [NotNullWhen(true)] out EngineObject? value) => byKey.TryGetValue(key, out value) && value.Exists();

    public void Enter(string key, EngineObject value)
    {
        Entries.Add(value is SceneObject thing ? new() { Key = key, Object = thing } : new() { Key = key, Asset = value });
        byKey[key] = value;
    }

    protected override void OnLoaded()
    {
        foreach (ReferenceEntry entry in Entries)
            if (entry.Value is { } value) byKey[entry.Key] = value;
    }
}
