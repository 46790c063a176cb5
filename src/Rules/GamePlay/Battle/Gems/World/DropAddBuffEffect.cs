using ConfigData;

namespace GamePlay.Battle;

/// <summary>Gives a buff at once, each time that it is learnt: for things found in battle.</summary>
[GemEffect("DropAddBuffEffect")]
public sealed class DropAddBuffEffect : ParamGemEffect<DropAddBuffEffect.Data>
{
    public override void AddEffect(string? strParam, UnitState owner)
    {
        base.AddEffect(strParam, owner);
        if (BuffTemplate.Get(data.buffId) is { } buff) owner.AddBuff(owner, null, buff);
    }

    public record struct Data : IAdditionOperators<Data, Data, Data>
    {
        public int buffId;

        public static Data operator +(Data a, Data b) => new() { buffId = b.buffId };
    }
}
