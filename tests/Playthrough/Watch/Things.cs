using System.Numerics;
using Engine;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>Looks after what isn't alive: loot lies where one can take it, and what is fired, bursts or rises is soon gone.</summary>
sealed class Things
{
    const float Every = 0.25f, Longest = 25;

    /// <summary>What comes and goes in a fight.</summary>
    static readonly EBattleLayer[] passing = [EBattleLayer.Pet, EBattleLayer.Bullet, EBattleLayer.Bomb, EBattleLayer.HitNum];

    /// <summary>Burns until the ship has come.</summary>
    const string Flare = "SignalFlare";

    readonly HashSet<object> told = [];
    readonly (SceneObject? Thing, float Since)[] oldest = new (SceneObject?, float)[passing.Length];
    readonly List<MapSearchDrop> loot = [];
    float next;

    public void Look(float now, Action<string, string, Vector2, string> tell)
    {
        if (now < next) return;
        next = now + Every;
        BattleRoot.GetLayer(EBattleLayer.SearchDrop).GetAllBelow(loot);
        foreach (MapSearchDrop drop in loot)
            if (drop.mCollider.Enabled && Footing.FindTrouble(drop) is { } trouble && told.Add(drop)) tell($"Loot {drop.ItemId}", trouble, drop.Owner.Position, "lies there");
        loot.Clear();
        for (int i = 0; i < passing.Length; i++)
        {
            SceneObject? thing = FindOldest(passing[i]);
            if (thing != oldest[i].Thing) oldest[i] = (thing, now);
            else if (thing != null && now - oldest[i].Since > Longest && told.Add(thing)) tell(thing.Name, "never goes", thing.Position, $"{passing[i]}");
        }
    }

    /// <summary>Whatever comes is the last child of its layer, also when it has been there before: it is enough to look at the first one.</summary>
    SceneObject? FindOldest(EBattleLayer layer)
    {
        foreach (SceneObject thing in BattleRoot.GetLayer(layer).Children)
            if (thing.IsActive && thing.Name != Flare && thing.Get<CharObj>() == null && !told.Contains(thing)) return thing;
        return null;
    }
}
