using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>Whatever the engine owns and can destroy: scene objects, components, loaded assets.</summary>
public abstract class EngineObject
{
    string name = "";

    public virtual string Name { get => name; set => name = value; }

    /// <summary>True from the end of the frame in which the object was destroyed. Ask <see cref="EngineObjects.Exists"/>.</summary>
    internal bool IsDestroyed { get; set; }

    /// <summary>While a tree is being copied: this thing's copy.</summary>
    internal EngineObject? Copy { get; set; }

    public override string ToString() => $"{Name} ({GetType().Name})";
}

public static class EngineObjects
{
    /// <summary>False for a null reference and for an object that has been destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? thing) => thing is { IsDestroyed: false };
}
