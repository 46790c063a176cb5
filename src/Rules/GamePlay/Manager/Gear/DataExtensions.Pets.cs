using ConfigData;

namespace GamePlay.Manager;

// What can be done with the player's pets now.
public static partial class DataExtensions
{
    /// <summary>There is a next level, and money for it.</summary>
    public static bool CanLvUp(this PetData pet) => !pet.IsMaxLevel() && PetLevel.Exist(pet.lv) && MoneyManager.Instance.CheckMoney(pet.GetLvUpMoney());

    /// <summary>There is a next step of quality, and money for it.</summary>
    public static bool CanQualityUp(this PetData pet) =>
        !pet.IsMaxQuality() && pet.GetQualityUpMoney() is [var price] && MoneyManager.Instance.CheckMoney(price.id, price.num);

    /// <summary>The text that names a series of damage.</summary>
    public static string GetSeriesTypeLang(ESeriesType series) => Enum.IsDefined(series) ? $"DmgType{(int)series + 1}" : "";
}
