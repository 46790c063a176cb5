/*
 * Numbers kinds of units with wide gaps after 7, so a value is no array index.
 */
namespace ConfigData;

/// <summary>What a unit is.</summary>
public enum ECharType
{
    None = 0,
    Char = 1,
    Prop = 2,
    Drone = 3,
    Laser = 4,
    Robot = 5,
    Survivor = 6,
    ThunderCloud = 7,
    Door = 1000,
    Vehicle = 1001,
    Pet = 2001,
}
