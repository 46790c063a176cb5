using ConfigData;

namespace GamePlay.Manager;

// Stars of the suits, and what they give.
public sealed partial class AccountManager
{
    const int MaxStar = 5;

    /// <summary>The suit's stars, as far as this game knows them: a newer one on the player's other device may have given it more.</summary>
    public int GetSkinStar(int skinId) => Math.Min(UnlockSkinStar.GetValueOrDefault(skinId), MaxStar);

    public bool CheckSkinMaxStar(int skinId) => GetSkinStar(skinId) >= MaxStar;
    public int GetSkinMaxStar(int skinId) => MaxStar;

    /// <summary>The price of the next star; a suit with all of them has none.</summary>
    public static MoneyData GetSkinStarCost(int skinId)
    {
        Int2 cost = SkinStar.Get((skinId, Instance.GetSkinStar(skinId)))!.CostMoney[0];
        return new(cost.x, cost.y);
    }

    /// <summary>What all stars together give at this number of them, as text.</summary>
    public string GetSkinAllSkill(int skinId, int star) => ExcelUtils.GetFormatDesc(SkinStar.Get((skinId, star))!);

    /// <summary>Whoever calls has taken the price.</summary>
    public void UpgradeSkinStar(int skinId)
    {
        UnlockSkinStar[skinId]++;
        Save();
        MessageCenter.Announce(MessageConst.OnSkinStarChange);
        RedDotMgr.Instance.Refresh(EFunction.Skin);
    }

    /// <summary>The next star can be paid.</summary>
    public bool CheckSkinUpgrade(int skinId) =>
        UnlockSkinStar.TryGetValue(skinId, out int star) && star < MaxStar
        && SkinStar.Get((skinId, star)) is { CostMoney: [Int2 cost, ..] } && MoneyManager.Instance.GetMoneyNum(cost.x) >= cost.y;

    /// <summary>Every owned suit counts, worn or not.</summary>
    public CommonProperty GetAllSkinProperty()
    {
        CommonProperty sum = new();
        foreach (int skin in UnlockSkinStar.Keys)
        {
            (int, int) stars = (skin, GetSkinStar(skin));
            if (!SkinStar.Exist(stars)) continue;
            SkinStar.Data row = SkinStar.Get(stars)!;
            sum.Atk += row.Atk;
            sum.Hp += row.Hp;
            sum.CritRatio += row.CritRatio;
            sum.Crit += row.Crit;
            sum.Speed += row.Speed;
            sum.AddSeries(row.SeriesType, row.SeriesDmgDelta);
        }
        return sum;
    }
}
