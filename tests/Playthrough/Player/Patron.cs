using ConfigData;
using GamePlay.Manager;
using Structure;

namespace Playthrough;

/// <summary>Gives the hasty player something of everything when he comes home: whoever is poor can't press the wrong thing.</summary>
static class Patron
{
    const int Enough = 20000;

    /// <summary>So many of what is drawn from a bag, and pieces of each kind.</summary>
    const int Drawn = 3;

    const int Crowded = 100;

    public static void Visit()
    {
        MoneyManager moneys = MoneyManager.Instance;
        List<MoneyData> gifts =
        [
            .. from id in MoneyConfig.Keys
               where id != (int)MoneyType.Exp && id != (int)MoneyType.Power
               let missing = MoneyConfig.Get(id)!.Type is EMoneyType.RandomStone or EMoneyType.RandomWeaponPiece or EMoneyType.RandomPartPiece
                   ? Drawn : Enough - moneys.GetMoneyNum(id)
               where missing > 0
               select new MoneyData(id, missing),
        ];
        moneys.Give(MoneyManager.ExchangeRewards(gifts), ItemTransactionPlacement.gm);
        if (EquipManager.Instance.equipDatas.Count > Crowded) return;
        foreach (int template in EquipTemplate.Keys.Where(static template => EquipData.GetEquipByTemplateId(template).quality == EQuality.Quality1))
            for (int i = 0; i < Drawn; i++) EquipManager.Instance.AddNewEquip(EquipData.GetEquipByTemplateId(template));
    }
}
