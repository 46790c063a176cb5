using Quelto.Norvek.Gifts;
using Quelto.Norvek.Gifts.Client.Models;
using Quelto.Norvek.Gifts.Services;
using Quelto.Plimsa.Core;
using Page = Quelto.Plimsa.Debugger.Screen;

namespace GamePlay.Panel;

/// <summary>The gifts on the developers' page: what the server keeps for this one player until he claims it, from support for example.</summary>
static class GiftsSection
{
    public static void Add(Page screen)
    {
        if (!GiftsModule.TryGetApi(out IGiftsService? service)) return;
        screen.OpenFoldout("Gifts", true);
        LiveOpsDebugger.AddAction(screen, "Look", async () =>
            string.Join("; ", (await service.GetPendingGiftsAsync()).Select(static gift => $"{gift.Message} {LiveOpsDebugger.Describe(gift.Items)}")));
        LiveOpsDebugger.AddAction(screen, "Claim all", async () =>
        {
            // The server no longer lists those whose answer was lost.
            IEnumerable<OpenClaim> open = MoneyManager.Instance.OpenClaims.Where(static claim => claim.kind == EOpenClaim.Gift);
            return await LiveOpsDebugger.ClaimAll(open.Concat((await service.GetPendingGiftsAsync()).Select(ToClaim)));
        });
        LiveOpsDebugger.AddAction(screen, "Send one", static async () => (await QueltoPlimsaServices.Get<IGiftsDebugService>().SendGiftsAsync(
            [new() { Message = "From a developer", Items = { ["6"] = 10 } }], null)).Count);
    }

    static OpenClaim ToClaim(Gift gift) => new() { kind = EOpenClaim.Gift, id = gift.Id, rewards = gift.Items };
}
