using System.Globalization;
using ConfigData;

namespace GamePlay.Panel;

/// <summary>
/// A box of pieces to wear. The first one gives a better piece every so often; the second one, for tickets and videos, favours what a new player
/// lacks.
/// </summary>
public sealed class UIStoreEquipBox : UIStoreBox
{
    /// <summary>The draws that the large price buys.</summary>
    const int ManyDraws = 20;

    const int ManyTickets = 10;

    /// <summary>The odds of these boxes are listed under the numbers after this one.</summary>
    const int FirstOdds = 10;

    EquipStore.Data es = null!;

    static RewardVideoManager Counts => RewardVideoManager.Instance;

    /// <summary>A box that takes only tickets has no second button: this one draws ten at once for whoever has so many.</summary>
    protected override Price One => new(!HasMoney && Money.GetMoneyNum(es.ExchangeId) >= ManyTickets ? ManyTickets : 1, es.ExchangeId, es.MoneyID, es.OnePrice);
    protected override Price? Many => HasMoney ? new(ManyDraws, 0, es.MoneyID, es.TenPrice) : null;
    protected override ERewardVideoType VideoType => ERewardVideoType.StoreEquipBox;
    protected override int VideoLimit => es.AdCount;
    protected override int VideoCount => Counts.StoreEquipVideoCount;
    protected override ItemTransactionPlacement Placement => ItemTransactionPlacement.equip_store;
    protected override string Name => $"ItemBox{es.Id}";
    protected override int OddsType => FirstOdds + es.Id;

    bool HasMoney => es.MoneyID != 0;

    public void SetData(EquipStore.Data es)
    {
        this.es = es;
        Refresh();
    }

    public override void Refresh()
    {
        base.Refresh();
        if (HasMoney) Utils.SetLang(txtMustDesc, "UIStoreEquip1", Math.Max(es.MustNum - Counts.StoreEquipMainCount, 1).ToString(CultureInfo.InvariantCulture));
        else Utils.SetLang(txtMustDesc, "UIStoreEquip2");
    }

    protected override void CountVideo() => Counts.AddStoreEquipVideoCount();

    protected override void Buy(int count)
    {
        CommonRewardData drawn = new();
        for (int i = 0; i < count; i++)
        {
            if ((HasMoney ? DrawMain() : DrawPlain(drawn.equipList)) is not { } prize) continue;
            if (prize.type == RandomType.Equip) drawn.equipList.Add(EquipData.GetEquipByTemplateId(prize.id));
            else drawn.Merge(new() { moneyList = [new(prize.id, prize.num)] });
        }
        Money.Grant(drawn, Placement);
        Refresh();
    }

    RandomData? DrawMain()
    {
        bool must = es.MustNum > 0 && Counts.StoreEquipMainCount >= es.MustNum - 1;
        if (must) Counts.ResetEquipMustCount();
        else Counts.AddEquipMustCount();
        return ShopManager.GetEquipStoreReward(es, must, []);
    }

    RandomData? DrawPlain(List<EquipData> drawn)
    {
        int draw = Counts.StoreEquipNormalCount++;
        float[] ratios = Constants.STORE_EQUIP_NO_PART_RATIOS;
        List<EEquipPart> lacking = draw < ratios.Length && CommonUtils.CheckRatio(ratios[draw]) ? EquipManager.Instance.GetEquipNoPartList(drawn) : [];
        return ShopManager.GetEquipStoreReward(es, false, lacking) ?? ShopManager.GetEquipStoreReward(es, false, []);
    }
}

/// <summary>The two boxes of pieces to wear.</summary>
public sealed class UIStoreEquipRoot : UIStoreRoot
{
    [Child] UIStoreEquipBox equip1 = null!, equip2 = null!;

    public void Init()
    {
        SetActive(FunctionUnlockMgr.Instance.IsUnlock(EFunction.Equip));
        equip1.SetData(EquipStore.Get(1)!);
        equip2.SetData(EquipStore.Get(2)!);
    }

    public override void Refresh()
    {
        equip1.Refresh();
        equip2.Refresh();
    }

    public override void Update(float elapseSeconds)
    {
        equip1.Update(elapseSeconds);
        equip2.Update(elapseSeconds);
    }
}
