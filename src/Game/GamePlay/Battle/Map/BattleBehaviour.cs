/*
 * Base component for battle map behaviours such as MapDoorCheckFix, with a static set-up call that
 * belongs to no single instance.
 */
namespace GamePlay.Battle;

public abstract class BattleBehaviour : Component
{
    public static void InitStatic() => throw new NotImplementedException();
}
