namespace Engine;

/// <summary>The hooks of a component; see there.</summary>
enum Hook { Loaded, Created, Enabled, Started, PhysicsStep, Frame, Animate, LateFrame, Disabled, Destroyed }
