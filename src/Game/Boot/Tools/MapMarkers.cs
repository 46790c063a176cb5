namespace Boot.Tools;

/// <summary>Marks a layer of a map for whoever edits it.</summary>
public sealed class MapEditLayerGroup : Component;

/// <summary>Marks an object whose height in the map decides what it lies in front of.</summary>
public sealed class MapEditYtoZ : Component
{
    public float zOffset;
}
