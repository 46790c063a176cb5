namespace Engine;

/// <summary>
/// A piece of behaviour on a scene object. Override the hooks you need: only those that a class overrides are called.
/// A hook that throws is logged with its component, and the frame goes on.
/// </summary>
public abstract class Component : EngineObject
{
    bool enabled = true;

    protected Component() => Kind = ComponentKind.Of(GetType());

    public SceneObject Owner { get; internal set; } = null!;

    public override string Name { get => Owner?.Name ?? ""; set => Owner.Name = value; }

    /// <summary>The component's own switch; it also needs an active object to be at work.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            if (!IsCreated || IsDestroyed) return;
            if (value && Owner.IsActive) Life.Enable(this);
            else if (!value) Life.Disable(this);
        }
    }

    /// <summary>Enabled, on an active object, and past its enabled hook.</summary>
    public bool IsAtWork { get; internal set; }

    internal ComponentKind Kind { get; }
    internal bool IsCreated { get; set; }
    internal bool IsStarted { get; set; }

    /// <summary>The component goes at the end of this frame.</summary>
    internal bool IsDoomed { get; set; }
    internal bool HasRoutines { get; set; }
    internal CallbackSlots Slots;

    /// <summary>The next renderer, or the next draw scope, of the same object.</summary>
    internal Component? NextDrawn { get; set; }

    /// <summary>The template's values are in place. Runs on inactive objects too, before any other hook.</summary>
    protected virtual void OnLoaded() { }
    /// <summary>Once, when the object is first active.</summary>
    protected virtual void OnCreated() { }
    protected virtual void OnEnabled() { }
    /// <summary>Once, before the first frame, when all objects made together have been created.</summary>
    protected virtual void OnStarted() { }
    /// <summary>Every physics step, before bodies move.</summary>
    protected virtual void OnPhysicsStep() { }
    protected virtual void OnFrame() { }
    /// <summary>After frame callbacks, tweens and routines: skeletons, animators and particles move on here.</summary>
    protected virtual void OnAnimate() { }
    /// <summary>After everything else has moved.</summary>
    protected virtual void OnLateFrame() { }
    protected virtual void OnDisabled() { }
    protected virtual void OnDestroyed() { }

    /// <summary>Runs one hook. What it throws is logged with this component.</summary>
    internal void Call(Hook hook)
    {
        try
        {
            switch (hook)
            {
                case Hook.Loaded: OnLoaded(); break;
                case Hook.Created: OnCreated(); break;
                case Hook.Enabled: OnEnabled(); break;
                case Hook.Started: OnStarted(); break;
                case Hook.PhysicsStep: OnPhysicsStep(); break;
                case Hook.Frame: OnFrame(); break;
                case Hook.Animate: OnAnimate(); break;
                case Hook.LateFrame: OnLateFrame(); break;
                case Hook.Disabled: OnDisabled(); break;
                case Hook.Destroyed: OnDestroyed(); break;
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception, this);
        }
    }

    public T? Get<T>() where T : class => Owner.Get<T>();

    /// <summary>Runs a routine frame by frame until it ends, is stopped, or this component stops being at work.</summary>
    public Routine StartRoutine(System.Collections.IEnumerator steps) => Routines.Start(this, steps);

    /// <summary>Takes the component off its object at the end of the frame.</summary>
    public void Destroy() => Life.Doom(this);
}
