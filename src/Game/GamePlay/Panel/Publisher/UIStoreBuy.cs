using Engine.UI;
using Quelto.Plimsa.Purchases;

namespace GamePlay.Panel;

/// <summary>The till of the test store: what it costs, and that only play money is taken.</summary>
public sealed class UIStoreBuy : UIPublisherPanel
{
    TaskCompletionSource<bool> answer = null!;

    public override string PrefabPath => "Sdk/UIStoreBuy";
    public override int SortingOrder => 20010;

    public override void Awake()
    {
        MComponent.GetComp<MButton>("btnBuy", () => Answer(true));
        MComponent.GetComp<MButton>("btnCancel", () => Answer(false));
    }

    public override void OnOpen(object[] args)
    {
        base.OnOpen(args);
        (PurchaseOffer offer, answer) = ((PurchaseOffer)args[0], (TaskCompletionSource<bool>)args[1]);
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
        buy.Interactable = canBuy;
        buy.UpdateGray(!canBuy);
    }

    public override void OnClose()
    {
        base.OnClose();
        answer.TrySetResult(false);
    }

    void Answer(bool isPaid)
    {
        answer.TrySetResult(isPaid);
        CloseSelfPanel();
    }

    Text Text(string key) => MComponent.GetComp<Text>(key)!;
}
