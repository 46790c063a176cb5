namespace Engine.Templates;

/// <summary>A call that a template wires for good, as in click="#door.Open": a component's public method without arguments.</summary>
[TemplateRecord]
public sealed class WiredCall
{
    public Component? Target;
    public string Method = "";

    Action? call;

    public void Invoke()
    {
        if (!Target.Exists()) return;
        call ??= Target.GetType().GetMethod(Method, Type.EmptyTypes)?.CreateDelegate<Action>(Target);
        call?.Invoke();
    }
}
