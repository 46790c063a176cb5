using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.Storage;

// When the backend can't be reached, a save waits and tries again. When it refuses our numbers, it holds something that we have to look at first.
public sealed partial class StorageService
{
    /// <summary>True for another pass.</summary>
    async Task<bool> RetryFlushAsync(FlushOperation operation, FlushResult result, BackOff backOff, CancellationToken token)
    {
        if (result.Status == FlushStatus.SequenceOutOfOrder)
        {
            await SettleRefusedAsync(operation, result.SequenceMismatches!, backOff.RetryCount, token);
            return true;
        }
        if (result.Status != FlushStatus.LocalSavedRemoteFailed) return false;
        if (!backOff.TryDelay(out Task? delay, out int delayMs, token))
        {
            if (backOff.RetryCount > 0) Log.Error($"Maximum retry attempts ({backOff.MaxRetries}) reached, giving up");
            return false;
        }
        Log.Info($"Retrying flush (attempt {backOff.RetryCount}/{backOff.MaxRetries}) after {delayMs}ms back-off");
        await WaitForRetryAsync(delay!, _settings.RetryMaxDelayMs, "Flush", token);
        return true;
    }

    /// <summary>
    /// Each refused object either gives way to the backend's copy and leaves the save, or goes again with the next number. After a takeover that is the rule for
    /// the first write: the backend holds what this installation has sent then.
    /// </summary>
    async Task SettleRefusedAsync(FlushOperation operation, Dictionary<string, long> mismatches, int retryIndex, CancellationToken token)
    {
        Log.Info("Retrying flush immediately due to sequence conflict");
        IStorageObject[] refused =
        [
            .. operation.Objects.Where(obj => !obj.IsDeleted && (mismatches.Count == 0 || mismatches.ContainsKey(GetDefinitionByType(obj.GetType()).Key))),
        ];
        StorageObjectDefinition[] definitions = [.. refused.Select(obj => GetDefinitionByType(obj.GetType()))];
        Dictionary<string, SyncedStorageObject> held = await FetchAsync(definitions.Select(static definition => definition.Key), token);
        RecordText[] local = [.. refused.Select(static obj => new RecordText(obj))];
        Divergence?[] divergences = await Task.Run(() => definitions.Select((definition, i) =>
            KeySettlement.HashOf(definition, held.GetValueOrDefault(definition.Key)?.Data) is { } hash ? KeySettlement.Compare(local[i], hash) : (Divergence?)null)
            .ToArray(), token);

        List<(IStorageObject Object, KeySettlement Key)> outdated = [];
        List<(IStorageObject Object, KeySettlement Key, ConflictInfo Info)> conflicts = [];
        for (int i = 0; i < refused.Length; i++)
        {
            (IStorageObject obj, StorageObjectDefinition definition, Divergence? divergence) = (refused[i], definitions[i], divergences[i]);
            long sequence = mismatches.GetValueOrDefault(definition.Key, obj.Sequence);
            _trackerRegistry.NotifyConflictOnWrite(definition.Key, obj.Sequence, sequence, retryIndex);
            if (divergence is { } known and not Divergence.BothChanged) _trackerRegistry.NotifyConflictAutoResolved(definition.Key, known.ToString(), retryIndex);
            KeySettlement key = new(definition, SettleMode.FastForward, held.GetValueOrDefault(definition.Key), null);
            if (divergence == Divergence.AncestorFastForward) outdated.Add((obj, key));
            else if (divergence == Divergence.BothChanged)
                conflicts.Add((obj, key with { Mode = SettleMode.TakeRemote }, Describe(definition, obj, key.Remote!)));
            else obj.Sequence = sequence + 1;
        }
        if (conflicts.Count > 0)
        {
            ConflictResolution resolution = await ResolveConflictAsync([.. conflicts.Select(static conflict => conflict.Info)], token);
            foreach ((IStorageObject obj, KeySettlement key, ConflictInfo info) in conflicts)
            {
                _trackerRegistry.NotifyConflictResolved(info.Key, resolution, retryIndex);
                if (resolution == ConflictResolution.UseRemote) outdated.Add((obj, key));
                else obj.Sequence = key.Remote!.Sequence + 1;
            }
        }
        HashSet<string> adopted = await SettleAllAsync(outdated.Select(static one => one.Key), token);
        foreach ((IStorageObject obj, KeySettlement key) in outdated)
            if (!adopted.Contains(key.Definition.Key)) obj.Sequence = key.Remote!.Sequence + 1;
        operation.Objects = [.. operation.Objects.Where(obj => !adopted.Contains(GetDefinitionByType(obj.GetType()).Key))];
    }

    /// <summary>Without an answer all objects simply go again.</summary>
    async Task<Dictionary<string, SyncedStorageObject>> FetchAsync(IEnumerable<string> keys, CancellationToken token)
    {
        try { return (await GetClient().GetObjectsAsync(keys, token)).Objects; }
        catch (Exception exception) when (IsFailure(exception))
        {
            Log.Exception(exception, "Failed to fetch remote content for sequence-conflict resolution; falling back to sequence-only correction");
            return [];
        }
    }
}
