/*
 * Teaches the player's character a list of cards as soon as AddEffect runs. It keeps no state, so
 * OnCreate and Destroy have nothing to do.
 */
namespace GamePlay.Battle;

/// <summary>The hero gets further cards along, whoever learns this one.</summary>
[GemEffect("BattleLearnEffect")]
public sealed class BattleLearnEffect : GemEffect
{
    public override void OnCreate(GemEffectCreateData createData) { }
    public override void Destroy() { }

    public override void AddEffect(string? strParam, UnitState owner)
    {
        // Without a list or a player nothing is learnt.
        if (SimpleJsonParser.Deserialize<Data>(strParam).learnIds is not { } ids || BattleManager.Instance.units.GetPlayerChar() is not { } player) return;
        foreach (int id in ids) player.Learn(id, true);
    }

    public record struct Data
    {
        public List<int>? learnIds;
    }
}
