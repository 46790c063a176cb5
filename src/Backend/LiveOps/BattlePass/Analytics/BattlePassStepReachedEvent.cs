namespace Quelto.Norvek.BattlePass.Internal;

sealed class BattlePassStepReachedEvent(string eventName, IReadOnlyDictionary<string, object> parameters) : IBattlePassLiveOpsStepReachedBattlePassEvent
{
    readonly IReadOnlyDictionary<string, object> _parameters = new Dictionary<string, object>(parameters).AsReadOnly();

    public string EventName => eventName;
    public IReadOnlyDictionary<string, object> ToLiveOpsStepReachedParameters() => _parameters;
}
