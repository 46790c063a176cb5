using GamePlay.Battle;
using GamePlay.Services;
using Quelto.Plimsa.Purchases;

namespace GamePlay.Manager;

/// <summary>Gives a bought product to the player; true passes it on to the next one who may know it.</summary>
public delegate bool PDelegate(string productId, bool isRestore);

// From a buy button to the goods.
public static partial class SDKManager
{
    /// <summary>The game waits for an answer from outside, for so many seconds at most; 0 is for as long as it takes.</summary>
    public static event Action<int>? WaitBegan;

    /// <summary>The game has its answer, or waits no more.</summary>
    public static event Action? WaitEnded;

    /// <summary>Who may know a product, in the order in which they are asked.</summary>
    public static List<PDelegate> PDelegateDic { get; } = [];

    /// <summary>The store has given something back since it was last asked to.</summary>
    static bool hasRestored;

    /// <summary>Call it when all managers are ready: what was paid and never arrived comes with the next frame.</summary>
    public static void Init()
    {
        DLog.Log("SDKManager.RegisterPurchaseDelegate");
        isVideoRunning = false;
        QueltoPlimsa.RegisterPurchaseDelegate(new PurchaseHandler());
    }

    public static void AddPurchaseDelegate(PDelegate handler) => PDelegateDic.Add(handler);

    public static void DeletePurchaseDelegate() => PDelegateDic.Clear();

    /// <summary>Starts a purchase. The goods come through the handlers, whatever has become of the screen that asked.</summary>
    public static async void Purchase(string productId)
    {
        try
        {
            WaitBegan?.Invoke(0);
            bool isOnline = await NetworkChecker.CheckNetworkConnection();
            if (isOnline && QueltoPlimsa.IsIAPEnabled) QueltoPlimsa.Purchase(productId);
            else
            {
                StopWaiting();
                Notice.Say(Utils.GetLanguage(isOnline ? "EventNot" : "UIMessageBoxScript2"));
            }
            DLog.Log("purchase " + productId);
        }
        catch (Exception exception)
        {
            StopWaiting();
            Log.Exception(exception, productId);
        }
    }

    /// <summary>Gives what was paid, each payment once. True when the player has it, and the disk knows.</summary>
    public static bool OnPurchaseComplete(ProductReceivedInfo product)
    {
        DLog.Log("SDKManager OnPurchaseComplete : " + product.ProductId);
        try
        {
            if (!PurchaseManager.Instance.IsDelivered(product.TransactionID) && !Deliver(product))
            {
                DLog.Log($"SDKManager OnPurchaseComplete false: {product.ProductId}未找到对应的处理函数");
                return false;
            }
            GameSaveManager.Instance.FlushAllToLocal();
            // The store keeps the payment until the goods are on the disk, too.
            DLog.Log($"SDKManager OnPurchaseComplete {!LocalSaveService.IsFailing}: {product.ProductId}");
            return !LocalSaveService.IsFailing;
        }
        catch (Exception exception)
        {
            Log.Exception(exception, product.ProductId);
            return false;
        }
        finally { StopWaiting(); }
    }

    /// <summary>Gives back what the player has bought for good.</summary>
    public static void RestorePurchases()
    {
        WaitBegan?.Invoke(0);
        hasRestored = false;
        DLog.Log("QueltoPlimsa.RestorePurchases()");
        QueltoPlimsa.RestorePurchases(static (isDone, message) =>
        {
            DLog.Log($"{isDone}|{message}");
            if (isDone) Notice.Say(Utils.GetLanguage(hasRestored ? "UITipScript25" : "NothingToRestore"));
            TimerMgr.Instance.AddSingleTimer(1, StopWaiting, "RestorePurchases");
        });
    }

    /// <summary>The price as buttons show it; a dash without a store.</summary>
    public static string GetLocalizedProductPrice(string productId) => QueltoPlimsa.GetLocalizedProductPrice(productId) is { Length: > 0 } price ? price : "–";

    /// <summary>The price as buttons show it, of an offer that the player now sees.</summary>
    public static string GetLocalizedProductPrice(string productId, PurchaseType type)
    {
        TrackPurchaseShow(productId, type);
        return GetLocalizedProductPrice(productId);
    }

    public static void TrackPurchaseShow(string productId, PurchaseType type)
    {
        if (QueltoPlimsa.GetLocalizedProductPriceInfo(productId) is not { } price)
        {
            DLog.Log("[SDKManager] TrackPurchaseShow 跳过:商品价格信息未就绪 " + productId);
            return;
        }
        CustomerEvent("offer_shown", new()
        {
            ["macro_level"] = BattleManager.Instance?.data?.ChapterId ?? 0,
            ["max_level"] = ChapterManager.Instance.ChapterId,
            ["product_id"] = productId,
            ["product_name"] = Utils.GetLanguageByType(QueltoPlimsa.GetProduct(productId)?.ProductName ?? "", LanguageType.English),
            ["price"] = price.price,
            ["currency"] = price.isoCurrencyCode,
            ["placement"] = type.ToString(),
        });
    }

    internal static void StopWaiting() => WaitEnded?.Invoke();

    /// <summary>False when nobody knows the product.</summary>
    static bool Deliver(ProductReceivedInfo product)
    {
        if (PDelegateDic.TrueForAll(handler => handler(product.ProductId, product.IsRestorationPurchase))) return false;
        hasRestored |= product.IsRestorationPurchase;
        PurchaseManager purchases = PurchaseManager.Instance;
        purchases.NoteDelivery(product.TransactionID, product.ProductId);
        RewardVideoManager.Instance.AnyIAP = true;
        RewardVideoManager.Instance.NoteFirstPurchase();
        if (product is { IsRestorationPurchase: false, ProductType: PurchaseProductType.Consumable })
            PurchaseManager.TrackAdjust(++purchases.BuyConsumableProductCount);
        return true;
    }
}
