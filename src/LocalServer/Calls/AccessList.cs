/*
 * Holds the table that says what a caller has to show for each gRPC method. The static constructor
 * fills it through Allow, one entry for each service and method name, before the first lookup.
 * CallFrame passes the method's full name to Of and admits the caller by the answer, before the
 * handler runs. A name that isn't in the table is refused with PermissionDenied, so a new method
 * can't be called until it is entered here.
 */
using Grpc.Core;

namespace LocalServer.Calls;

/// <summary>Who may call each method. One that isn't listed is for nobody.</summary>
static class AccessList
{
    /// <summary>
    /// Keys look like "/norvek.api.Norvek/Echo" and are compared exactly, upper and lower case
    /// included. The initializer runs before the constructor's body, which needs the table to
    /// exist.
    /// </summary>
    static readonly Dictionary<string, Access> Rules = [];

    /// <summary>
    /// Runs once, at the first use of the class. If it throws, as it does on a name entered twice,
    /// the type stays unusable and every call fails, not just the one to that method.
    /// </summary>
    static AccessList()
    {
        // For these, Admit returns before it looks at the authorization header.
        Allow("norvek.api.Norvek", Access.Nothing, "Echo Version ServerTime");
        // The caller has no usable session yet, so the server key has to do. An entry here is a
        // permission and no more: AuthenticateApple, which SignInService doesn't override, gets
        // past the check and ends in the generated base class as Unimplemented, while an unlisted
        // name ends as PermissionDenied.
        Allow("norvek.api.Norvek", Access.ServerKey, """
            SessionRefresh AuthenticateApple AuthenticateDevice AuthenticateEmail AuthenticateEmailRequestCode AuthenticateEmailVerifyCode
            AuthenticateFacebook AuthenticateGameCenter AuthenticateGoogle AuthenticateGoogleWithCode
            Readiness Liveness Health CodeGenEcho Codegen StopHammertime Sleep
            """);
        // Levels belong to methods, not to services: this one shares a service with the sign-in
        // calls but needs the session that they hand out.
        Allow("norvek.api.Norvek", Access.Session, "OnSessionInit");
        // The code is fetched before its player signs in with it, so no session can be asked for.
        Allow("local.Games", Access.ServerKey, "GetCode");

        // A session is what sets call.User, and Identities.Link and Identities.Remove work on that
        // user. With the server key alone it would stay empty.
        Allow("norvek.api.AccountService", Access.Session, """
            GetAccount UpdateAccount MergeAccount DeleteAccount AssociateQueltoId UnlinkQueltoId
            LinkApple LinkDevice LinkEmail LinkEmailRequestCode LinkEmailVerifyCode LinkFacebook LinkGameCenter LinkGoogle LinkGoogleWithCode
            UnlinkApple UnlinkDevice UnlinkDeviceV2 UnlinkEmail UnlinkFacebook UnlinkGameCenter UnlinkGoogle
            """);
        // Admit looks for the session first: without one the answer is Unauthenticated, and with
        // one but no --debug it is PermissionDenied.
        Allow("norvek.api.AccountService", Access.DebugSession, "CreateAccountTemplateDebug RestoreAccountTemplateDebug ListAccountTemplatesDebug");
        Allow("norvek.api.UserService", Access.Session, "GetUserClientAttributes GetUserClientVersions DeleteUserClientAttributes GetUserLastActiveTime");
        Allow("norvek.api.PlayerProfile", Access.Session, "GetPlayerProfile GetPlayerProfiles GetPlayerProfilesWithFallback UpdatePlayerProfile");
        Allow("norvek.api.PlayerProfile", Access.DebugSession, "DebugUpdateBadge");
        Allow("norvek.api.Presence", Access.Session, "PresencePing");

        Allow("norvek.api.SyncedStorage", Access.Session, """
            SyncedStoragePutObject SyncedStoragePutObjectsAtomic SyncedStorageDeleteObjects SyncedStorageSynchronize SyncedStorageCompleteSync
            SyncedStorageGetObjects SyncedStorageGetObjectsPublic
            """);

        Allow("norvek.api.Inventory", Access.Session, "GetItemTypes Sync AckDelivery");
        Allow("norvek.api.Inventory", Access.DebugSession, """
            AddInventoryItemsDebug AddInventoryItemTypeDebug DeleteInventoryItemTypeDebug UnlockPendingDeliveriesDebug
            """);
        Allow("norvek.api.InAppPurchase", Access.Session, """
            CreateAppStoreCheckoutSession CreatePlayStoreCheckoutSession CreateStripeCheckoutSession
            ValidateAppStoreReceipt ValidatePlayStoreReceipt ValidateStripeReceipt GetStripeProducts
            """);
        // A misspelled name isn't noticed at the start. It makes an entry that nothing matches,
        // and the real method is refused as unlisted.
        Allow("norvek.api.Fcm", Access.Session, "FcmTokenGet FcmTokenUpdate FcmTokenDelete FcmNotificationConsumed FcmNotificationsConsumed");
        Allow("norvek.api.Fcm", Access.DebugSession, "FcmDebugSendPush FcmDebugUserEventsGet FcmDebugPushGet");

        Allow("norvek.api.UpdateCheck", Access.Session, "GetCompetitiveEventsMinVersion UpdateCheck");
        Allow("norvek.api.UpdateCheck", Access.DebugSession, """
            UpdateCompetitiveEventsMinVersion ResetCompetitiveEventsMinVersion AddUpdateCheckRule RemoveUpdateCheckRule ClearAllUpdateCheckRules
            """);
        Allow("norvek.api.QueltoTune", Access.Session, "GetQueltoTuneConfig GetQueltoTuneConfigWithFallback");
        Allow("norvek.api.QueltoTune", Access.DebugSession, "SetQueltoTuneConfigDebug");

        Allow("norvek.api.FeatureInstanceService", Access.Session, "FeatureInstanceList FeatureInstanceGetConfigs");
        // The level doesn't follow from the name: FeatureInstanceUpsertConfig has no "Debug" in it
        // and still needs a debugging server. Whoever adds a method has to choose its level by
        // hand.
        Allow("norvek.api.FeatureInstanceService", Access.DebugSession, """
            FeatureInstanceDebugScheduleContainer FeatureInstanceDebugEnd FeatureInstanceDebugSetParent FeatureInstanceUpsertConfig FeatureInstanceDeleteConfig
            """);
        Allow("norvek.api.DailyReward", Access.Session, """
            DailyRewardGetConfigs DailyRewardSync DailyRewardClaim DailyRewardClaimAllPendingRewards DailyRewardForfeit DailyRewardResurrect
            """);
        Allow("norvek.api.DailyReward", Access.DebugSession, """
            DailyRewardForceAdvanceDebug DailyRewardResetContainerDebug DailyRewardSetStreakStatusDebug
            """);
        Allow("norvek.api.Gifts", Access.Session, "GetPendingGifts ClaimGifts");
        Allow("norvek.api.Gifts", Access.DebugSession, """
            SendGiftsDebug AddRewardItemsDebug SetRewardItemsDebug DeleteRewardItemsDebug DeleteAllRewardItemsDebug
            """);
        Allow("norvek.api.LavaQuest", Access.Session, "LavaQuestGetConfigs LavaQuestSync LavaQuestStart");
        Allow("norvek.api.LavaQuest", Access.DebugSession, "LavaQuestSetSurvivorsDebug LavaQuestClearRunDebug LavaQuestResetRunDebug");
        Allow("norvek.api.StreakTournament", Access.Session, """
            StreakTournamentGetConfigs StreakTournamentGetCurrentCycle StreakTournamentSync StreakTournamentClaimLeaderboardReward
            """);
        // The line breaks in these raw strings separate names just as spaces do, so a list can be
        // wrapped anywhere between two names.
        Allow("norvek.api.StreakTournament", Access.DebugSession, """
            StreakTournamentResetDebug StreakTournamentSetProgressDebug StreakTournamentSetMultiplierStepDebug StreakTournamentSetMilestoneClaimedDebug
            StreakTournamentSetLeaderboardClaimedDebug StreakTournamentSetBotScoresDebug StreakTournamentForceFinishDebug
            """);
        Allow("norvek.api.BattlePass", Access.Session, "BattlePassGetConfigs BattlePassSync BattlePassUnlockTrack");
        Allow("norvek.api.BattlePass", Access.DebugSession, """
            BattlePassResetDebug BattlePassSetTokensDebug BattlePassSetMilestoneStatusDebug BattlePassSetTrackLockedDebug
            BattlePassSetInfiniteClaimCountDebug
            """);
    }

    /// <param name="method">As the protocol names it, "/norvek.api.Norvek/Echo".</param>
    public static Access Of(string method) =>
        Rules.TryGetValue(method, out Access access) ? access : throw new Refusal(StatusCode.PermissionDenied, "nobody may call this");

    /// <summary>
    /// A null separator splits at white space, and its cast picks the overload for characters.
    /// "Echo Version ServerTime" gives three entries. A comma would become part of a name. Add,
    /// unlike the indexer, throws when a method is entered twice, so a later line can't quietly
    /// change the level that an earlier one gave.
    /// </summary>
    static void Allow(string service, Access access, string methods)
    {
        foreach (string name in methods.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)) Rules.Add($"/{service}/{name}", access);
    }
}
