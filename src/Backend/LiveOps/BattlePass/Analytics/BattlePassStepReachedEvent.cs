namespace Quelto.Norvek.BattlePass.Internal;

/// <summary>Tells analytics that the player's tokens have reached a higher milestone of a track.</summary>
sealed class BattlePassStepReachedEvent(string eventName, IReadOnlyDictionary<string, object> parameters) : IBattlePassLiveOpsStepReachedBattlePassEvent
{
    readonly IReadOnlyDictionary<string, object> _parameters = new Dictionary<string, object>(parameters).AsReadOnly();

    public string EventName => eventName;
    public IReadOnlyDictionary<string, object> ToLiveOpsStepReachedParameters() => _parameters;
}
