/*
 * Describes the privilege cards under their card type instead of a plain number, with how long
 * they last and what they give at once and daily.
 */
namespace ConfigData;

/// <summary>Cards with privileges.</summary>
public class VipCard : Table<VipCard, EPrivilegeCardType, VipCard.Data>
{
    public class Data : Row
    {
        [Label("特权卡类型")] public EPrivilegeCardType Type;
        [Label("名称"), TextKey] public string? Name;
        [Label("商店id")] public string? ProductId;
        [Label("有效期(天)")] public int Limit; // days; below 0 for ever
        [Label("回馈价值")] public string? Value;
        [Label("立即获得的货币ID"), Key<MoneyConfig>] public int[] Money1List = []; // at once
        /// <summary>
        /// Matched to Money1List by position: the second amount belongs to the second money, so
        /// both lists need the same length and order.
        /// </summary>
        [Label("立即获得的货币数量")] public int[] Money1ListNum = [];
        [Label("每日领取的货币ID"), Key<MoneyConfig>] public int[] Money2List = []; // every day
        [Label("每日领取的货币数量")] public int[] Money2ListNum = [];
        [Label("套装id"), Key<SkinSuit>] public int[] Skins = [];
        [Label("排序id")] public int Sort;
    }
}
