/*
 * Speeds up the next searches on the map. AddEffect adds charges and shows a count buff, each
 * search that starts uses one charge and writes the bonus onto its point, and a revival shows the
 * buff again. remainCount is the real stock, the buff only displays it.
 */
namespace GamePlay.Battle;

/// <summary>The next searches go faster. A buff counts them down.</summary>
[GemEffect("DropMagnifierEffect")]
public sealed class DropMagnifierEffect : ParamGemEffect<DropMagnifierEffect.Data>
{
    int remainCount;
    BuffObj? buff;

    public override void AddEffect(string? strParam, UnitState owner)
    {
        base.AddEffect(strParam, owner);
        // Charges add up over finds: 1 left and a find of 3 make 4.
        remainCount += data.count;
        buff = owner.ShowCount(null, data.buffId, data.count);
    }

    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        Subscribe(MessageConst.StartSearchPointBar, OnStartSearchPointBar);
        Subscribe(MessageConst.PlayerAlive, OnPlayerAlive);
    }

    /// <summary>Death has taken the buff, but not the magnifiers.</summary>
    void OnPlayerAlive(object[] args)
    {
        if (remainCount > 0) buff = owner.ShowCount(null, data.buffId, remainCount);
    }

    void OnStartSearchPointBar(object[] args)
    {
        if (remainCount < 1) return;
        remainCount--;
        MapSearchPoint point = (MapSearchPoint)args[0];
        point.IsSpeedUpFromDrop = true;
        point.ExtraSpeedDelta = data.speedDelta;
        point.goSpeedUp.SetActive(true);
        if (buff != null) buff.stackForKeep = remainCount;
    }

    public record struct Data : IAdditionOperators<Data, Data, Data>
    {
        public float speedDelta;
        public int count, buffId;

        /// <summary>
        /// The newest find replaces the older one. Were count summed here, remainCount would take
        /// in earlier finds twice.
        /// </summary>
        public static Data operator +(Data a, Data b) => new() { speedDelta = b.speedDelta, count = b.count, buffId = b.buffId };
    }
}
