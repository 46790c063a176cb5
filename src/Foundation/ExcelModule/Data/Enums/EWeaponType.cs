namespace ConfigData;

/// <summary>The weapons, by the numbers of their skills.</summary>
public enum EWeaponType
{
    ALL = -1,
    NONE = 0,
    MACHINE_GUN = 100,
    INCENDIARY_GRENADE = 200,
    ICE_BLOCK = 300,
    DRONE = 400,
    SHARP_BLADE = 500,
    LIGHTSABER = 600,
    LASER_EMITTER = 700,
    ROBOT = 800,
    ARMOR = 900,
    CALL_THUNDER = 1000,
    POISON_NOVA = 1100,
}
