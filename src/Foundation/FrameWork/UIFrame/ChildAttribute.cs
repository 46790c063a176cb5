namespace FrameWork;

/// <summary>
/// Marks a field of a view as a part of its template. The view fills it before <see cref="UIBase.Awake"/>, by the field's own name or
/// the key given here: with the part itself, a component on it, a view of its own, or the logic of a group or list. An array takes one
/// part for each key. A template may leave out what may be null; the content build reports any other part that lacks.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ChildAttribute(params string[] keys) : Attribute
{
    public string[] Keys => keys;
}
