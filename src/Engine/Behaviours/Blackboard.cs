/*
 * Holds named, typed values in an array that every getter and setter searches through Find, which
 * returns the stored object itself, so a Set is seen by the next Get.
 */
using System.Numerics;
using Engine.Templates;

namespace Engine.Behaviours;

public enum VariableType { Int, Float, Vector }

/// <summary>One value on a <see cref="Blackboard"/>.</summary>
[TemplateRecord]
public sealed class Variable
{
    public string Name = "";
    /// <summary>
    /// Selects which of the three value fields the blackboard reads and writes; it ignores the
    /// other two.
    /// </summary>
    public VariableType Type;
    public int Int;
    public float Float;
    public Vector2 Vector;
}

/// <summary>What a <see cref="BehaviourTree"/> knows. Every value is declared with its name and type in the template.</summary>
public sealed class Blackboard : Component
{
    [Content, Field] public Variable[] Variables { get; set; } = [];

    public int GetInt(string name) => Find(name, VariableType.Int).Int;
    public float GetFloat(string name) => Find(name, VariableType.Float).Float;
    public Vector2 GetVector(string name) => Find(name, VariableType.Vector).Vector;

    /// <summary>
    /// The argument's static type picks the overload: Set("x", 1) throws if "x" is declared only as
    /// Float; 1f finds it.
    /// </summary>
    public void Set(string name, int value) => Find(name, VariableType.Int).Int = value;
    public void Set(string name, float value) => Find(name, VariableType.Float).Float = value;
    public void Set(string name, Vector2 value) => Find(name, VariableType.Vector).Vector = value;

    /// <summary>
    /// Name and type must both match, without conversion; among duplicates the first wins.
    /// </summary>
    Variable Find(string name, VariableType type)
    {
        foreach (Variable variable in Variables)
            if (variable.Type == type && variable.Name == name) return variable;
        throw new InvalidOperationException($"The blackboard has no {type} '{name}'.");
    }
}
