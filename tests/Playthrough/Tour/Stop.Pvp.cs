using GamePlay.Panel;

namespace Playthrough;

// Matches: the tour looks at the ranking; the match itself has a run of its own.
sealed partial record Stop
{
    static async Task ReadRanking(Visitor visitor)
    {
        await visitor.Open<UIPvp>("btnPvp");
        await visitor.Open<UIPvpRank>("btnRank");
        await visitor.BackTo<UIPvp>();
        await visitor.Open<UIExchangeStore>("btnExchange");
        await visitor.BackTo<UIPvp>();
        await visitor.Open<UIActivityFund>("btnFund");
        await visitor.BackTo<UIMain>();
    }
}
