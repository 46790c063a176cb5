using Quelto.Plimsa.Internal;
using Quelto.Plimsa.Core;

namespace Game.Tests.Panel;

/// <summary>The windows of the publisher's SDK.</summary>
static class SdkScreens
{
    static IPublisherScreens Screens => QueltoPlimsaServices.Get<IPublisherScreens>();

    public static IEnumerable<ScreenCase> All()
    {
        yield return new("till", () => Ask("com.kestrune.gem1", true, false));
        yield return new("till, too dear", () => Ask("com.kestrune.gem6", false, false));
        yield return new("till, owned", () => Ask("com.kestrune.gem1", true, true));
    }

    static void Ask(string product, bool isAffordable, bool isOwned) => _ = Screens.Confirm(new(QueltoPlimsa.GetProduct(product)!, "$3.00", isAffordable, isOwned));
}
