/*
 * Tells missions apart by number; an unset field reads None, not a mission.
 */
namespace ConfigData;

/// <summary>Missions within a battle.</summary>
public enum EModTaskType
{
    None = 0,
    ActiveScientificDevice = 1,
    CloseSignalTransmitter = 2,
    FireMachineBullet = 3,
    Survive = 4,
    TakeDamage = 5,
}
