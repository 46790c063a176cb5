using GamePlay.Panel;

namespace Game.Tests.Managers;

/// <summary>Purchases from the button to the goods, with the test store's own till.</summary>
public sealed class PurchaseTests : IDisposable
{
    const string Gems = "com.kestrune.gem1", Starter = "com.kestrune.starter", Outfit = "com.kestrune.skingift";

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
    GameRun game;
    int errors;

    public PurchaseTests()
    {
        GameRun.MakePlayer(folder.FullName, 2);
        game = Start();
    }

    static int Balance => MoneyManager.Instance.GetMoneyNum(MoneyType.Gem);

    public void Dispose()
    {
        game.Dispose();
        folder.Delete(true);
    }

    /// <summary>Whatever comes in between, the goods come once, and nobody waits behind a closed screen.</summary>
    [Theory]
    [InlineData("bought", 120)] // the first time twice the gems
    [InlineData("bought twice", 180)]
    [InlineData("tapped twice", 120)]
    [InlineData("cancelled", 0)]
    [InlineData("cancelled, then bought", 120)]
    [InlineData("deferred", 0)]
    [InlineData("bought while a screen fails", 120)]
    [InlineData("killed before the goods", 120)]
    [InlineData("killed after the goods", 120)]
    [InlineData("killed on a full disk", 120)]
    [InlineData("bought after a logout", 120)]
    [InlineData("restored", 120)] // the starter pack, which is for good
    public void Goods_come_exactly_once(string story, int gems)
    {
        int before = Balance;
        Play(story);
        game.Host.Run(1.5);
        Assert.Equal((gems, false, false), (Balance - before, UIManager.Instance.IsPanelOpen<UIWaiting>(), UIManager.Instance.IsPanelOpen<UIStoreBuy>()));
        Assert.Equal(errors, game.Errors.Length);
        Restart(); // nothing is left to come
        Assert.Equal(gems, Balance - before);
    }

    /// <summary>The game was killed before it came. Elsewhere the hero shows himself in it at once.</summary>
    [Fact]
    public void An_outfit_that_comes_while_the_game_starts_leaves_the_lobby_alone()
    {
        game.Host.SetClock(game.Host.Now.AddDays(3)); // by then there is enough play money
        SDKManager.DeletePurchaseDelegate();
        Buy(Outfit);
        Restart();
        Assert.True(AccountManager.Instance.CheckSkinUnlock(ABConfig.davuvazuriGiftABConfig.DavuvazuriSkinId));
        Assert.False(UIManager.Instance.IsPanelOpen<UIEquip>() || UIManager.Instance.IsPanelOpen<UISkinSelect>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Only_who_has_bought_hears_that_it_was_restored()
    {
        Restore("No purchases to restore");
        Buy(Starter);
        Restore("Purchases restored");

        void Restore(string expected)
        {
            SDKManager.RestorePurchases();
            game.Host.Run(0.1);
            Assert.Equal(expected, UIManager.Instance.GetOpenPanel<UITip>()?.PanelObj!.FindBelow("text")!.Get<Engine.UI.Text>()!.Content);
            game.Host.Run(2);
        }
    }

    [Fact]
    public void With_the_store_off_nobody_waits_for_it()
    {
        game.Dispose();
        game = Start("--store", "none");
        SDKManager.Purchase(Gems);
        game.Host.Run(0.5);
        Assert.Equal((false, Utils.GetLanguage("EventNot"), "–"),
            (UIManager.Instance.IsPanelOpen<UIWaiting>(), UIManager.Instance.GetOpenPanel<UITip>()?.PanelObj!.FindBelow("text")!.Get<Engine.UI.Text>()!.Content,
            SDKManager.GetLocalizedProductPrice(Gems)));
        Assert.Empty(game.Errors);
    }

    void Play(string story)
    {
        switch (story)
        {
            case "bought twice":
                Buy(Gems);
                Buy(Gems);
                break;
            case "tapped twice":
                SDKManager.Purchase(Gems);
                Buy(Gems);
                break;
            case "cancelled":
                Buy(Gems, "btnCancel");
                break;
            case "cancelled, then bought":
                Buy(Gems, "btnCancel");
                Buy(Gems);
                break;
            case "deferred":
                UIWaiting.Show(null);
                new PurchaseHandler().OnPurchaseDeferred(new() { ProductId = Gems });
                break;
            case "bought while a screen fails":
                MessageCenter.Register(MessageConst.MoneyChanged, Fail);
                Buy(Gems);
                MessageCenter.UnRegister(MessageConst.MoneyChanged, Fail);
                errors = game.Errors.Length;
                Assert.NotEqual(0, errors);
                break;
            case "killed before the goods":
                SDKManager.DeletePurchaseDelegate(); // nobody is there to give them
                Buy(Gems);
                Restart();
                break;
            case "killed after the goods":
                Buy(Gems);
                Restart();
                break;
            case "killed on a full disk":
                // The saves don't fit, but the store's few bytes do.
                string blocked = Path.Combine(LocalSaveService.GetUserDir(GameSaveManager.CurrentUserId), "changes.set.tmp");
                LocalSaveService.Finish(); // a slow disk may still be at it
                Directory.CreateDirectory(blocked);
                Buy(Gems);
                Restart();
                Directory.Delete(blocked);
                Restart();
                break;
            case "bought after a logout":
                GameManager.ClearStatus();
                GameManager.Init(null);
                game.WaitFor<UIMain>();
                Buy(Gems);
                break;
            case "restored":
                Buy(Starter);
                SDKManager.RestorePurchases();
                break;
            default:
                Buy(Gems);
                break;
        }
    }

    void Buy(string product, string answer = "btnBuy")
    {
        SDKManager.Purchase(product);
        game.WaitFor<UIStoreBuy>();
        game.Host.Run(0.5);
        HudWorld.Tap<UIStoreBuy>(answer);
        game.Host.Run(0.5);
    }

    /// <summary>Ends the program without a word and starts it again.</summary>
    void Restart()
    {
        game.Dispose();
        errors = 0;
        game = Start();
    }

    GameRun Start(params string[] settings)
    {
        GameRun run = new(folder.FullName, settings);
        run.WaitFor<UIMain>();
        run.Host.Run(0.5);
        return run;
    }

    static void Fail(object[] args) => throw new InvalidOperationException("A screen fails.");
}
