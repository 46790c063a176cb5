using System.Globalization;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Internal;

namespace Quelto.Plimsa.Purchases;

/// <summary>What the store sells for play money, by the ids of the products.</summary>
sealed class ProductsAsset : SettingsAsset<ProductsAsset>
{
    public Dictionary<string, Product> Products = [];

    public sealed class Product
    {
        /// <summary>The key of its name among the game's texts.</summary>
        public string Name = "";
        public PurchaseProductType Type;

        /// <summary>In dollars.</summary>
        public decimal Price;

        /// <summary>Whoever owns it never sees an advert.</summary>
        public bool IsPremium;
    }

    public ProductReceivedInfo? Find(string id) => !Products.TryGetValue(id, out Product? product) ? null : new()
    {
        ProductId = id,
        ProductName = product.Name,
        ProductType = product.Type,
        LocalizedPriceInfo = new() { price = (double)product.Price, isoCurrencyCode = "USD", formattedPrice = Format(product.Price) },
        UsdPrice = (float)product.Price,
        IsAvailable = true,
        IsPremium = product.IsPremium,
    };

    /// <summary>Without the game's screens nobody sees a price, but what is written has one.</summary>
    public static string Format(decimal dollars) => QueltoPlimsaServices.TryGet(out IPublisherScreens? screens)
        ? screens.WriteDollars(dollars)
        : string.Create(CultureInfo.InvariantCulture, $"${dollars:0.00}");
}
