namespace Engine.Templates;

/// <summary>Marks a property that templates may set and copies carry over. Public fields need no mark.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class FieldAttribute(string? name = null) : Attribute
{
    /// <summary>The name in templates, where it isn't the property's own.</summary>
    public string? Name { get; } = name;
}

/// <summary>Marks a public field that belongs to the running game: templates can't set it, copies start without it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotInTemplateAttribute : Attribute;

/// <summary>Marks the text or list that stands directly inside a component's element.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ContentAttribute : Attribute;
