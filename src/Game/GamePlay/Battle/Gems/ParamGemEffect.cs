namespace GamePlay.Battle;

/// <summary>A gem effect with parameters, those of all its rows together. It hears the bus until the battle ends.</summary>
public abstract class ParamGemEffect<TData> : GemEffect where TData : struct, IAdditionOperators<TData, TData, TData>
{
    readonly List<(int Id, GlobalReceiver Receiver)> subscriptions = [];

    protected TData data;
    protected UnitState owner = null!;

    public override void OnCreate(GemEffectCreateData createData) => owner = createData.owner;

    public override void Destroy()
    {
        foreach ((int id, GlobalReceiver receiver) in subscriptions) MessageCenter.UnRegister(id, receiver);
        subscriptions.Clear();
    }

    public override void AddEffect(string? strParam, UnitState owner) => data += SimpleJsonParser.Deserialize<TData>(strParam);

    protected void Subscribe(int messageId, GlobalReceiver receiver)
    {
        MessageCenter.Register(messageId, receiver);
        subscriptions.Add((messageId, receiver));
    }
}
