/*
 * Stores JSON texts in the table configurations and hands them out as they were sent. Both reading
 * calls use Find for the lookup and Answer for the reply, and differ only in whether a miss is
 * tried again with the empty feature. If nothing is found in the end, the call is refused with
 * NotFound.
 */
using System.Text.Json;
using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Releases;

/// <summary>
/// The remote configuration: JSON documents by configuration and feature, which a game reads. One without a feature stands in for those that are missing.
/// </summary>
sealed class ConfigurationService(Call call) : Wire.QueltoTune.QueltoTuneBase
{
    public override Task<Wire.SetQueltoTuneConfigResp> SetQueltoTuneConfigDebug(Wire.SetQueltoTuneConfigReq request, ServerCallContext context)
    {
        // Parsed only to refuse malformed JSON before it is stored; the document is disposed at
        // once, as it may hold pooled memory.
        try { JsonDocument.Parse(request.ConfigJson).Dispose(); }
        catch (JsonException mistake) { throw new Refusal(StatusCode.InvalidArgument, mistake.Message); }
        // The feature is fixed to the empty one, so this replaces the general document and leaves
        // those of single features alone.
        call.Run("INSERT OR REPLACE INTO configurations (config, feature, json) VALUES (@ConfigId, '', @ConfigJson)", request);
        return Task.FromResult(new Wire.SetQueltoTuneConfigResp { ConfigId = request.ConfigId, ConfigJson = request.ConfigJson });
    }

    public override Task<Wire.GetQueltoTuneConfigResp> GetQueltoTuneConfig(Wire.GetQueltoTuneConfigReq request, ServerCallContext context) =>
        Answer(request, Find(request.ConfigId, request.FeatureId));

    public override Task<Wire.GetQueltoTuneConfigResp> GetQueltoTuneConfigWithFallback(Wire.GetQueltoTuneConfigReq request, ServerCallContext context) =>
        Answer(request, Find(request.ConfigId, request.FeatureId) ?? Find(request.ConfigId, ""));

    string? Find(string config, string feature) =>
        call.Find<string>("SELECT json FROM configurations WHERE config = @config AND feature = @feature", new { config, feature });

    static Task<Wire.GetQueltoTuneConfigResp> Answer(Wire.GetQueltoTuneConfigReq request, string? json) => json == null
        ? throw new Refusal(StatusCode.NotFound, "no such configuration")
        : Task.FromResult(new Wire.GetQueltoTuneConfigResp { ConfigId = request.ConfigId, ConfigJson = json });
}
