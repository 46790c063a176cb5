/*
 * Numbers the slots from 1; an unset field reads All, since None is -1.
 */
namespace ConfigData;

/// <summary>Slots for equipment.</summary>
public enum EEquipPart
{
    None = -1,
    All = 0,
    Helmet = 1,
    Belt = 2,
    HandGuard = 3,
    Armor = 4,
    Panes = 5, // trousers
    Shoes = 6,
}
