namespace ConfigData;

/// <summary>The weapons, by the numbers of their skills.</summary>
public enum EWeaponType
{
    ALL = -1,
    NONE = 0,
    MACHINE_GUN = 100, // Comet Rifle; Battle/Weapons/Gun
    INCENDIARY_GRENADE = 200, // Fire Flask; Flask
    ICE_BLOCK = 300, // Frost Bomb; Ice
    DRONE = 400, // Spark Drones; Drone
    SHARP_BLADE = 500, // Saw Disc; Saw
    LIGHTSABER = 600, // Halo Blades; Saber
    LASER_EMITTER = 700, // Hover Lasers; Laser
    ROBOT = 800, // Steam Robots; Robot
    ARMOR = 900, // Bubble Shield; Shield
    CALL_THUNDER = 1000, // Storm Coil; Thunder
    POISON_NOVA = 1100, // Toxic Nova; Nova
}
