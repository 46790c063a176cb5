using Grpc.Core;

namespace Quelto.Norvek.Internal;

// The device's present id takes the old one's place on the account.
sealed partial class LegacyAccountMigration
{
    /// <summary>Links the present id to the account that is signed in, which is the player's by now, and looks whether it is there.</summary>
    async Task LinkAndVerifyAsync(IAccountClient accounts, CancellationToken token)
    {
        string deviceId = _attempt.DeviceId!, name = NorvekLogger.Shorten(deviceId);
        Exception? refusal = null;
        try { await accounts.LinkDeviceAsync(deviceId, token); }
        catch (Exception exception) when (!token.IsCancellationRequested && !GrpcCallCancellation.IsCancellation(exception)) { refusal = exception; }
        Account account = await accounts.GetAccountAsync(token);
        if (Has(account, deviceId))
            Succeed(LegacyMigrationResult.Migrated, $"Legacy account migration complete: device id '{name}' linked and verified.");
        else if (refusal is RpcException { StatusCode: StatusCode.AlreadyExists }) await AbsorbOwnerAsync(accounts, account.User?.Id, token);
        else Fail(refusal == null ? "Device id not present on the account after linking." : "Link rejected: " + refusal.Message);
    }

    /// <summary>Puts the account that has the present id into the player's: it was made by mistake.</summary>
    async Task AbsorbOwnerAsync(IAccountClient accounts, string? survivingUserId, CancellationToken token)
    {
        string deviceId = _attempt.DeviceId!, name = NorvekLogger.Shorten(deviceId);
        if (string.IsNullOrEmpty(survivingUserId)) Block("is owned by another account and the surviving user id is unknown.");
        else if (Find<INorvekApiClient>() is not { } calls) Block("is owned by another account and the API client is not ready.");
        else if (await calls.AuthenticateDeviceAsync(deviceId, identityService.GetQueltoId(), token) is not { Token.Length: > 0 } owner)
            Block("is owned by another account that could not be authenticated.");
        else
        {
            if (owner.UserId != survivingUserId)
            {
                Log.Warn($"Device id '{name}' is owned by account '{owner.UserId}'; merging that account into the surviving one to free it.");
                await accounts.MergeAccountAsync(owner.Token, null, token);
                _attempt = _attempt with { AbsorbedDeviceOwnerUserId = owner.UserId };
            }
            Account account = await accounts.GetAccountAsync(token);
            if (account.User?.Id != survivingUserId)
                Block($"can't be verified: merge moved the session to '{account.User?.Id ?? "unknown"}', expected '{survivingUserId}'.");
            else if (!Has(account, deviceId)) Block("not present after absorbing the account that owned it.");
            else Succeed(LegacyMigrationResult.Migrated, $"Legacy account migration complete: device id '{name}' verified on surviving account '{survivingUserId}'.");
        }

        void Block(string reason)
        {
            string message = $"Device id '{name}' {reason}";
            Log.Error($"Legacy account migration cannot free the device id: {message} Retrying on the next launch.");
            Report(LegacyMigrationResult.BlockedByDeviceIdOwner, message);
        }
    }
}
