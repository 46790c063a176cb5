using Engine.UI;
using Quelto.Plimsa.Purchases;

namespace GamePlay.Panel;

/// <summary>The till of the test store: what it costs, and that only play money is taken.</summary>
public sealed class UIStoreBuy : UIPublisherPanel
{
    public override string PrefabPath => "Sdk/UIStoreBuy";

    public override void Awake()
    {
        MComponent.GetComp<MButton>("btnBuy", () => Answer(true));
        MComponent.GetComp<MButton>("btnCancel", () => Answer(false));
    }

    public override void OnOpen(object[] args)
    {
        base.OnOpen(args);
        PurchaseOffer offer = (PurchaseOffer)args[0];
        Text("txtName").Content = Utils.GetLanguage(offer.Product.ProductName);
        Text("txtPrice").Content = offer.Product.LocalizedPriceInfo.formattedPrice;
        Text("txtMoney").Content = Utils.FormatLanguage("TestStoreMoney", offer.MoneyLeft);
        Text("txtNote").Content = Utils.GetLanguage(offer switch
        {
            { IsOwned: true } => "TestStoreOwned",
            { IsAffordable: false } => "TestStoreShort",
            _ => "TestStoreNote",
        });
        bool canBuy = offer is { IsOwned: false, IsAffordable: true };
        MButton buy = MComponent.GetObj<SceneObject>("btnBuy")!.Get<MButton>()!;
        buy.Allow(canBuy);
    }

    Text Text(string key) => MComponent.GetComp<Text>(key)!;
}
