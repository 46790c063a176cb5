using ConfigData;
using Engine.UI;
using Quelto.Plimsa.Purchases;

namespace GamePlay.Panel;

/// <summary>The till of the test store: what it costs, and that only play money is taken.</summary>
public sealed class UIStoreBuy : UIPublisherPanel
{
    [Child] Text txtName = null!, txtPrice = null!, txtMoney = null!, txtNote = null!;
    [Child] MButton btnBuy = null!, btnCancel = null!;

    public override string PrefabPath => "Sdk/UIStoreBuy";

    public override void Awake()
    {
        BindClick(btnBuy, () => Answer(true));
        BindClick(btnCancel, () => Answer(false));
    }

    public override void OnOpen(object[] args)
    {
        base.OnOpen(args);
        PurchaseOffer offer = (PurchaseOffer)args[0];
        txtName.Content = Utils.GetLanguage(offer.Product.ProductName);
        // A card says for how long one has it. The starter pack is a card only in the table.
        VipCard.Data? card = VipCard.Keys.Select(static type => VipCard.Get(type)!).FirstOrDefault(card => card.ProductId == offer.Product.ProductId);
        if (card is { Type: not EPrivilegeCardType.StarterPack }) txtName.Content += " · " + UIVipCardItem.TermOf(card);
        txtPrice.Content = offer.Product.LocalizedPriceInfo.formattedPrice;
        txtMoney.Content = Utils.FormatLanguage("TestStoreMoney", offer.MoneyLeft);
        txtNote.Content = Utils.GetLanguage(offer switch
        {
            { IsOwned: true } => "TestStoreOwned",
            { IsAffordable: false } => "TestStoreShort",
            _ => "TestStoreNote",
        });
        btnBuy.Allow(offer is { IsOwned: false, IsAffordable: true });
    }
}
