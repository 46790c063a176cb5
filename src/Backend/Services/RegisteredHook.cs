using Engine;

namespace Quelto.Norvek.Internal;

/// <summary>What the game registers to take part in a decision: one of each kind.</summary>
static class RegisteredHook
{
    /// <summary>Gives the one that holds from now on: the added one, or the old one when null is added.</summary>
    public static T? Replace<T>(T? old, T? added) where T : class
    {
        if (old != null && added != null && old != added)
        {
            Log.Warning($"[Quelto.Norvek] Replacing previously registered {typeof(T).Name} '{old.GetType().FullName}' " +
                $"with '{added.GetType().FullName}'.");
        }
        return added ?? old;
    }
}
