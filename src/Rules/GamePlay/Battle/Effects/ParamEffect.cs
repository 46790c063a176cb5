namespace GamePlay.Battle;

/// <summary>An effect with parameters: those of all its rows together.</summary>
public abstract class ParamEffect<TData> : BaseEffect where TData : struct
{
    protected TData data;

    public override void AddEffect(string? strParam, UnitState owner)
    {
        TData more = SimpleJsonParser.Deserialize<TData>(strParam);
        OnAdd(more, owner);
        data = Params.Add(data, more);
    }

    /// <summary>Called before a row's parameters join the others.</summary>
    protected virtual void OnAdd(TData more, UnitState owner) { }
}
