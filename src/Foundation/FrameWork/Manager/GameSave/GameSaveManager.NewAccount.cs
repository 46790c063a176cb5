using ConfigData;
using Quelto.Norvek.Storage;

namespace FrameWork;

// The server may sign the device in to a new account although the player has done nothing: somebody has deleted his own, or the server has lost it. It can't
// tell which, so only the player can say whether his progress comes along.
public sealed partial class GameSaveManager
{
    /// <summary>The player has to be asked. Until he answers he plays on, and nothing of it leaves the device.</summary>
    public bool HasNewAccount => _pendingCloudMerge != null && !_inBattle;

    /// <summary>
    /// The new account isn't empty: another device has brought a game there first, perhaps one that the player has begun since he deleted his
    /// account.
    /// </summary>
    public bool HasGameInNewAccount => _pendingCloudMerge is { } account && !IsUntouched(account.CloudData);

    /// <summary>The games between which the player has to choose: that of the new account, and the one on his screen.</summary>
    public (IReadOnlyDictionary<Type, IStorageObject> There, IReadOnlyDictionary<Type, IStorageObject> Here) BothGames =>
        (_pendingCloudMerge?.CloudData ?? [], dataByTypes);

    /// <summary>
    /// Lets the player go on in the new account. His progress replaces what is there; or he goes on with that, if only from the beginning, and the
    /// old account's saves stay where they are.
    /// </summary>
    public void EnterNewAccount(bool takesProgress)
    {
        if (_pendingCloudMerge is not { } account) return;
        if (HasGameInNewAccount && !takesProgress) TakeGemsAlong(account);
        else if (HasGameInNewAccount && Guide is { } guide) guide.choices = Math.Max(guide.choices, Progress.Of(account.CloudData).Choices) + 1;
        nextChange = EGameChange.Wanted;
        GoOnIn(account, takesProgress);
    }

    /// <summary>
    /// Gems are money: those that the player has paid for and not spent go with him into the other game. The payments count there as delivered, so that none of
    /// his devices brings them twice.
    /// </summary>
    void TakeGemsAlong(PendingMerge account)
    {
        (Dictionary<Type, IStorageObject> game, string userId) = account;
        const int gem = (int)MoneyType.Gem;
        (SaveMoneyData purse, SavePurchaseData known) = (Find<SaveMoneyData>(game), Find<SavePurchaseData>(game));
        int owned = Find<SaveMoneyData>(dataByTypes).moneys.GetValueOrDefault(gem), left = owned;
        foreach ((string payment, string product) in Find<SavePurchaseData>(dataByTypes).paidProducts.Where(paid => !known.deliveredPurchases.Contains(paid.Key)))
        {
            if (Recharge.Keys.Select(Recharge.Get).FirstOrDefault(offer => offer!.ProductId == product) is not { } offer) continue;
            int gems = Math.Min(left, offer.MoneyNum + offer.Bonus);
            left -= gems;
            known.deliveredPurchases.Add(payment);
            if (gems > 0) known.paidProducts[payment] = product;
        }
        if (left == owned) return;
        purse.moneys[gem] = purse.moneys.GetValueOrDefault(gem) + owned - left;
        // His other devices have this game without them.
        Find<GuideData>(game).played++;
        // Should this game die before its saves are written, the next start finds the payments in a copy.
        LocalSaveService.KeepReplaced(userId, game);
    }

    /// <summary>
    /// Nobody has to choose where the new account has this very game, which another device has brought there, or where this one has hardly begun. As always
    /// between a player's devices, the game that is further goes on. On a full disk none makes way.
    /// </summary>
    bool MayGoOnUnasked(PendingMerge account)
    {
        bool isSameGame = FirstAccountOf(account.CloudData, account.AuthedUserId) == FirstAccountOf(dataByTypes, currentUserId);
        if (!HasGameInNewAccount || !isSameGame && !Progress.Of(dataByTypes).HasJustBegun) return false;
        FlushAllToLocal();
        return !LocalSaveService.IsFailing;

        static string FirstAccountOf(Dictionary<Type, IStorageObject> game, string userId) => Find<GuideData>(game).firstAccount ?? userId;
    }

    /// <summary>False when the merge with what is there is refused.</summary>
    bool GoOnIn(PendingMerge account, bool takesProgress)
    {
        string userId = account.AuthedUserId;
        if (takesProgress)
        {
            if (Guide is { } guide) guide.firstAccount ??= currentUserId;
            WriteAll();
            LocalSaveService.MigrateUserDir(currentUserId, userId);
            currentUserId = userId;
        }
        // A game that dies on the way has to start as this player, or he would read that he was signed out.
        CurrentUserId = userId;
        Preferences.Save();
        SwitchLocalUser(userId);
        // What the old account's server has counted means nothing to this one.
        foreach (IStorageObject record in dataByTypes.Values.Where(static record => !record.IsDefault))
            (record.Sequence, record.AncestorHash) = (FirstPlayedSequence, null);
        return Merge(account.CloudData, userId);
    }

    /// <summary>
    /// Who signs out or goes over to another account starts with that one's name. The new account needn't be empty: another device may have brought
    /// its progress there first. Who has asked for his deletion has got it.
    /// </summary>
    bool IsUnexpected(string userId) =>
        currentUserId != "" && currentUserId != userId && !UsedDefaults && !AwaitsDeletion && !LocalSaveService.HasLocalData(userId);

    /// <summary>The server has told who plays here: whoever has asked for his deletion is still there, or he is gone, and his saves go, too.</summary>
    static void SettleDeletion(string userId)
    {
        if (AwaitsDeletion && CurrentUserId != userId) LocalSaveService.DeleteAccountLocal(CurrentUserId);
        Preferences.Delete(PlayerKeys.Deletion);
    }
}
