/*
 * Repeats the inherited tests of each weapon class in a match by handing true to its protected
 * constructor, so a test added to one of those base classes runs here as well, without any change
 * in this place.
 */
namespace Game.Tests.Battle;

/// <summary>All weapons and their cards once more, against heroes.</summary>
public static class InMatch
{
    public sealed class Gun() : GunTests(true);
    public sealed class Flask() : FlaskTests(true);
    public sealed class Ice() : IceTests(true);
    public sealed class Drone() : DroneTests(true);
    public sealed class Saw() : SawTests(true);
    public sealed class Saber() : SaberTests(true);
    public sealed class Laser() : LaserTests(true);
    public sealed class Robot() : RobotTests(true);
    public sealed class Shield() : ShieldTests(true);
    public sealed class Thunder() : ThunderTests(true);
    public sealed class Nova() : NovaTests(true);
    public sealed class Effect() : EffectTests(true);
}
