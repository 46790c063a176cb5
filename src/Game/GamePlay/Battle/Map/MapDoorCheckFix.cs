/*
 * Holds one switch, NoDoorFix, which is static: all instances share it, and it outlasts them until
 * it is set again.
 */
namespace GamePlay.Battle;

public sealed class MapDoorCheckFix : BattleBehaviour
{
    public static bool NoDoorFix;
}
