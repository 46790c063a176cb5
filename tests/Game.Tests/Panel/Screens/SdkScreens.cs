using GamePlay.Panel;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Debugger;
using Quelto.Plimsa.Internal;

namespace Game.Tests.Panel;

/// <summary>The windows of the publisher's SDK.</summary>
static class SdkScreens
{
    static IPublisherScreens Screens => QueltoPlimsaServices.Get<IPublisherScreens>();

    public static IEnumerable<ScreenCase> All()
    {
        yield return new("till", () => Ask("com.kestrune.gem1", true, false));
        yield return new("till, too dear", () => Ask("com.kestrune.supreme.life", false, false));
        yield return new("till, owned", () => Ask("com.kestrune.gem1", true, true));
        yield return new("advert", () => _ = Screens.ShowAdvert(static () => { }));
        yield return new("advert notice", () => UIManager.Instance.OpenPanel<UIAdBreak>(new UIAdBreak.OpenData(static _ => { }, InterstitialType.GameFinish)));
        yield return new("pages", () => UIManager.Instance.OpenPanel<UISdkDebug>());
        yield return new("page", () => UIManager.Instance.OpenPanelSync<UISdkDebug>()!
            .ShowPage(new(DebugCustomUtility.Pages.First(static page => page.GetTitle() == "ZIF Debugger"))));
        yield return new("privacy", () => Screens.ShowPrivacy(null));
    }

    static void Ask(string product, bool isAffordable, bool isOwned) => _ = Screens.Confirm(new(QueltoPlimsa.GetProduct(product)!, Screens.WriteDollars(3), isAffordable, isOwned));
}
