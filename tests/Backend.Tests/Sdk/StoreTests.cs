/*
 * Checks the test store's money, its reports to the buyer and the delivery of what was paid. Each
 * test has its own folder and begins with a started SDK and a registered buyer. Buy and Register
 * empty the buyer's list, make their call, run the host for 0.1 seconds and return what was heard.
 * Restart keeps the folder, the screens and the buyer but starts a new host, and it leaves
 * registering the buyer again to the test.
 */
using Engine;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;
using Quelto.Plimsa.Internal;
using Quelto.Plimsa.Purchases;

namespace Backend.Tests.Sdk;

/// <summary>The test store: its money, and that whatever was paid arrives.</summary>
public sealed class StoreTests : IDisposable
{
    /// <summary>
    /// The gems name no type and can be bought again, while the card is for good. The castle costs
    /// more than the player has in these tests.
    /// </summary>
    const string Products = """
        {"Products": {"gems": {"Name": "g", "Price": 0.99}, "card": {"Name": "c", "Type": "NonConsumable", "Price": 1.5}, "castle": {"Name": "k", "Price": 90}}}
        """;

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
    readonly ScriptedScreens screens = new();
    readonly Buyer buyer = new();
    /// <summary>
    /// Set by Start, which the constructor calls, and replaced at each Restart, which disposes the
    /// old one first.
    /// </summary>
    HeadlessHost host = null!;

    public StoreTests()
    {
        Start();
        Register();
    }

    public void Dispose()
    {
        host.Dispose();
        folder.Delete(true);
    }

    sealed class Buyer : IPurchaseDelegate
    {
        public List<string> Heard { get; } = [];
        /// <summary>
        /// The buyer's answer to a delivery. True settles it; after false or an exception the
        /// product is delivered again when the buyer registers after the next start.
        /// </summary>
        public Func<bool> Takes { get; set; } = static () => true;

        public void OnInitializeSuccess() { }
        public void OnInitializeFailure(QueltoInitializationFailureReason reason) => Heard.Add(reason.ToString());

        public bool OnPurchaseComplete(ProductReceivedInfo product)
        {
            Heard.Add(product.ProductId + (product.IsRestorationPurchase ? " restored" : ""));
            return Takes();
        }

        public void OnPurchaseFailure(QueltoPurchaseFailureReason reason, ProductReceivedInfo? product, string description) => Heard.Add(reason.ToString());
        public void OnPurchaseDeferred(ProductReceivedInfo product) => Heard.Add("deferred");
    }

    [Fact]
    public void Each_purchase_ends_in_one_report()
    {
        Assert.Equal(["gems"], Buy("gems"));
        Assert.Equal(["ProductUnavailable"], Buy("ruby"));
        Assert.Equal(["PaymentDeclined"], Buy("castle"));
        Assert.Equal(["card"], Buy("card"));
        Assert.Equal(["DuplicateTransaction"], Buy("card"));
        screens.OnOffer = static _ => Task.FromResult(false);
        Assert.Equal(["UserCancelled"], Buy("gems"));
        screens.OnOffer = static _ => throw new InvalidOperationException();
        Assert.Equal(["Unknown"], Buy("gems"));
        // The player begins with $3.00; the gems for 0.99 leave 2.01 and the card for 1.50 leaves
        // 0.51. The castle is offered though it can't be paid, and the card once more though it is
        // owned. The ruby is missing because an unknown product is turned down before any offer.
        // The last two offers, one refused and one failed, cost nothing.
        Assert.Equal(
            [("$3.00", true, false), ("$2.01", false, false), ("$2.01", true, false), ("$0.51", false, true), ("$0.51", false, false), ("$0.51", false, false)],
            screens.Offers.Select(offer => (offer.MoneyLeft, offer.IsAffordable, offer.IsOwned)));
    }

    [Fact]
    public void Every_day_brings_a_dollar()
    {
        Buy("gems");
        host.SetClock(host.Now.AddDays(4));
        Buy("gems");
        // 3.00 less 0.99 is 2.01, and four days add 4.00. The offer shows the money before the
        // second gems are paid.
        Assert.Equal("$6.01", screens.Offers[^1].MoneyLeft);
    }

    [Fact]
    public void A_clock_that_was_ahead_at_the_first_start_holds_no_money_back()
    {
        // With the first launch 30 days ahead, the days since then are negative and must not lower
        // the money. It begins at 3.00, and a day later it is 3.00 - 0.99 + 1.00 = 3.01.
        Preferences.SetInt("QueltoPlimsa_FirstAppLaunchDate", (int)host.Now.AddDays(30).ToUnixTimeSeconds());
        Restart();
        Buy("gems");
        host.SetClock(host.Now.AddDays(1));
        Buy("gems");
        Assert.Equal(["$3.00", "$3.01"], screens.Offers.Select(static offer => offer.MoneyLeft));
    }

    [Fact]
    public void What_was_paid_comes_again_until_the_player_has_it()
    {
        buyer.Takes = static () => false;
        Assert.Equal(["gems"], Buy("gems"));
        Restart();
        buyer.Takes = static () => throw new InvalidOperationException();
        Assert.Equal(["gems"], Register());
        Restart();
        buyer.Takes = static () => true;
        Assert.Equal(["gems"], Register());
        Restart();
        Assert.Empty(Register());
    }

    /// <summary>Whoever starts empty would write that over the files.</summary>
    [Fact]
    public async Task What_a_backup_holds_while_the_game_starts_is_waited_for()
    {
        buyer.Takes = static () => false;
        Buy("gems");
        // Purchase, preference and token are written before the host ends, because FileMode.Open
        // below needs files that exist.
        Preferences.SetInt("Music", 0);
        QueltoPlimsaServices.Get<IKeychainService>().SetString("norvek.token", "t0ken");
        host.Dispose();
        // Opened without sharing, the files can't be read by the SDK. The task lets them go one by
        // one, after about 150, 300 and 450 milliseconds, while Start is already running on this
        // thread.
        FileStream[] held = [.. ((string[])["preferences.json", "keychain.dat", "store.json"])
            .Select(name => new FileStream(Path.Combine(folder.FullName, name), FileMode.Open, FileAccess.ReadWrite, FileShare.None))];
        Task release = Task.Run(() =>
        {
            foreach (FileStream file in held)
            {
                Thread.Sleep(150);
                file.Dispose();
            }
        });
        Start();
        Assert.Equal(["gems"], Register());
        // The default of 1 differs from the saved 0, so a start with empty preferences would show
        // here.
        Assert.Equal((0, "t0ken"), (Preferences.GetInt("Music", 1), QueltoPlimsaServices.Get<IKeychainService>().GetString("norvek.token")));
        await release;
    }

    [Fact]
    public void Only_what_is_for_good_is_restored()
    {
        Buy("gems");
        Buy("card");
        Restart();
        Register();
        buyer.Heard.Clear();
        bool isDone = false;
        // The callback has to come within the call, as no frame is run before isDone is checked.
        // The gems are not restored but stay in the list of purchased products.
        QueltoPlimsa.RestorePurchases((success, _) => isDone = success);
        Assert.True(isDone);
        Assert.Equal(["card restored"], buyer.Heard);
        Assert.Equal(["gems", "card"], UserPurchasedProducts.All.Select(product => product.ProductId));
    }

    [Fact]
    public void While_the_player_thinks_nothing_else_is_sold()
    {
        TaskCompletionSource<bool> thinking = new();
        // The offer stays open until the test sets the result. Meanwhile a second purchase is
        // refused at once and not queued, and the first can still be completed afterwards.
        screens.OnOffer = _ => thinking.Task;
        Assert.Empty(Buy("gems"));
        Assert.Equal(["ExistingPurchasePending"], Buy("card"));
        buyer.Heard.Clear();
        thinking.SetResult(true);
        host.Run(0.1);
        Assert.Equal(["gems"], buyer.Heard);
    }

    List<string> Buy(string product)
    {
        buyer.Heard.Clear();
        QueltoPlimsa.Purchase(product);
        host.Run(0.1);
        // A copy, because the next Buy or Register empties the buyer's list.
        return [.. buyer.Heard];
    }

    List<string> Register()
    {
        buyer.Heard.Clear();
        QueltoPlimsa.RegisterPurchaseDelegate(buyer);
        host.Run(0.1);
        return [.. buyer.Heard];
    }

    /// <summary>Ends the program without a word and starts it again.</summary>
    void Restart()
    {
        host.Dispose();
        Start();
    }

    void Start()
    {
        host = new(folder.FullName);
        // Records other than Products come as empty objects, so those settings keep their
        // defaults. The screens are added anew at each start because they have to be registered
        // with the SDK that is running now.
        QueltoPlimsaBehaviour.Start(new() { Resources = name => name == "Products" ? Products : "{}", HasStore = true });
        QueltoPlimsaServices.Add<IPublisherScreens>(screens);
    }
}
