/*
 * Numbers the cards from 0 without a None, so an unset field reads EveryDay.
 */
namespace ConfigData;

/// <summary>Cards with privileges.</summary>
public enum EPrivilegeCardType
{
    EveryDay = 0,
    AvoidAd = 1,
    Month = 2,
    LifeTime = 3,
    StarterPack = 4,
    Type5 = 5,
    Type6 = 6,
    Type7 = 7,
    LifeTimeDiscount = 8,
    AvoidAdMonth = 9,
}
