namespace FrameWork;

// How much was played. Of two devices' games the longer one goes on, so only what the player does counts.
public sealed partial class GameSaveManager
{
    const long PlayStep = 1_000_000;

    /// <summary>Stands for no game at all, so that whichever is there counts as another one.</summary>
    const long NoGame = -1;

    /// <summary>
    /// How many steps a fight counts that has brought something home. It outweighs any shopping: what was spent is in the purse again when that game
    /// makes way, but the loot would be gone.
    /// </summary>
    const int FightSteps = 1000;

    /// <summary>The records that hold what the player earns and spends: only a change of these is play.</summary>
    static readonly HashSet<Type> PlayersOwn =
    [
        typeof(SaveMoneyData), typeof(SavePurchaseData), typeof(SaveEquipData), typeof(SaveStoneData), typeof(SaveWeaponData), typeof(SavePetData), typeof(ServerAccountData),
        typeof(GuideData),
    ];

    bool isKeepingHouse;

    // The number of the game that is on the screen. Another one's stays news until somebody has asked, whatever the player does meanwhile.
    // No game has the number -1: with it, the next one is news.
    long playedHere;
    int choicesHere;

    // What brings the next game that isn't the one on the screen.
    EGameChange nextChange;

    long Played => Guide?.played ?? 0;
    GuideData? Guide => (GuideData?)dataByTypes.GetValueOrDefault(typeof(GuideData));

    /// <summary>What the game does by itself, like paying for events that are over, is no play: a lobby that is left open would count.</summary>
    public void KeepHouse(Action work)
    {
        (bool was, isKeepingHouse) = (isKeepingHouse, true);
        try { work(); }
        finally { isKeepingHouse = was; }
    }

    /// <summary>Whether another game has come since the last time that somebody asked, and why.</summary>
    public EGameChange TakeGameChange()
    {
        (long played, int choices, EGameChange change) = (playedHere, choicesHere, nextChange);
        (playedHere, choicesHere, nextChange) = (Played, Guide?.choices ?? 0, EGameChange.Further);
        if (played == playedHere) return EGameChange.None;
        return change == EGameChange.Further && choicesHere > choices ? EGameChange.Chosen : change;
    }

    /// <summary>Counts a gift: it outweighs a game that hasn't got it, but nothing that the player has done.</summary>
    void CountGift()
    {
        if (Guide is not { } guide) return;
        SetPlayed(guide, Played + 1);
        KeepHouse(() => MarkDirty(typeof(GuideData)));
    }

    void OnBattleGetReward(object[] args) => CountPlay(typeof(GuideData), FightSteps);

    /// <summary>The part by chance tells apart two games of one length.</summary>
    void CountPlay(Type changed, int steps = 1)
    {
        if (isKeepingHouse || !PlayersOwn.Contains(changed) || Guide is not { } guide) return;
        SetPlayed(guide, (Played / PlayStep + steps) * PlayStep + Dice.Looks.Int(0, (int)PlayStep));
        guide.playedAt = App.Now.ToUnixTimeSeconds();
        dirtyTypesForCloud.Add(typeof(GuideData));
        // What he earns from here on he has never asked to lose. Should his account be gone, he says himself whether it comes along.
        if (AwaitsDeletion) AwaitsDeletion = false;
    }

    /// <summary>Counts on. The game on the screen stays the one that is known to be there.</summary>
    void SetPlayed(GuideData guide, long played)
    {
        if (playedHere == guide.played) playedHere = played;
        guide.played = played;
    }
}
