namespace Engine.Physics;

// What a component implements to hear of colliders that meet its object's colliders or those of its body, where one of the two is a
// trigger and one has a body. Reports come after each physics step, to both sides.

/// <summary>Hears of every collider that comes.</summary>
public interface ITriggerEnter
{
    void OnTriggerEnter(Collider other);
}

/// <summary>Hears in every further physics step of every collider that is still there.</summary>
public interface ITriggerStay
{
    void OnTriggerStay(Collider other);
}

/// <summary>Hears of every collider that goes. When one of the two is switched off, that is at once, before the call returns.</summary>
public interface ITriggerExit
{
    void OnTriggerExit(Collider other);
}
