using System.Numerics;
using Engine;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>Looks at everybody and everything in a battle in each frame, and says who breaks one of the <see cref="Statements"/>, when and where.</summary>
/// <param name="seed">The battle's.</param>
/// <param name="tell">Takes the broken statement, and a line about it. There is one for each unit and statement.</param>
sealed class Watch(int seed, Action<string, string> tell)
{
    readonly Dictionary<CharState, Witness> witnesses = [];
    readonly Ending ending = new();
    readonly Bars bars = new();
    Things things = new();
    Leaps leaps = new();
    Often steered = new(Seen.ManySteps);
    double lookedAt;

    /// <summary>The battle's speed at the last look. The player may change it after everything has moved.</summary>
    float speed = 1;
    float now;
    bool wasHeld;

    /// <summary>How many have broken each statement.</summary>
    public SortedDictionary<string, int> Breaches { get; } = new(StringComparer.Ordinal);

    public Cover Cover { get; private set; } = new();

    /// <param name="isWon">The ship is on its way.</param>
    public void Look(bool isWon)
    {
        BattleManager battle = BattleManager.Instance;
        if (battle.inBattle && isWon) ending.Look(battle, Tell);
        bool isHeld = battle is not { inBattle: true, IsPause: false, IsFinish: false };
        if (!isHeld) Look(battle);
        wasHeld = isHeld;
    }

    void Look(BattleManager battle)
    {
        float time = battle.data.totalTime;
        if (time < now) Forget();
        now = time;
        foreach (UnitState unit in battle.units.units.Values)
        {
            if (unit is not CharState { isReleased: false } one) continue;
            if (!witnesses.TryGetValue(one, out Witness? witness)) witnesses[one] = witness = new(one, now, steered);
            if (wasHeld) witness.Seen.Skip();
            witness.Look(now, battle.deltaTime, Tell);
        }
        things.Look(now, Tell);
        if (wasHeld)
        {
            leaps.Skip();
            bars.Skip();
        }
        // Since the last look there may have been more than one frame.
        float seconds = (float)(Time.Elapsed - lookedAt) * MathF.Max(speed, battle.data.Speed);
        (lookedAt, speed) = (Time.Elapsed, battle.data.Speed);
        leaps.Look(seconds, Tell);
        Cover.Look(now, Tell);
        bars.Look(now, seconds, Tell);
    }

    /// <summary>Another battle has begun.</summary>
    void Forget()
    {
        witnesses.Clear();
        (things, leaps, Cover, steered) = (new(), new(), new(), new(Seen.ManySteps));
    }

    void Tell(Seen seen, Statement statement)
    {
        CharState one = seen.One;
        string doing = $"{one.curState}, {seen.Movement}{(one.isInVehicle ? ", driving" : "")}";
        if (one is EnemyCharState { player: { } hero }) doing += Ways.WhatKeeps(one, hero);
        Tell($"{one.GetType().Name} {one.characterData.Id}", statement.Breach, seen.Place, doing);
    }

    void Tell(string who, string breach, Vector2 place, string doing)
    {
        Breaches[breach] = Breaches.GetValueOrDefault(breach) + 1;
        string room = MapObj.GetRoom(place + Vector2.UnitY)?.roomId.ToString() ?? "none";
        tell(breach, $"Seed {seed}, {now:0.0} s: {who} {breach} on map {BattleManager.Instance.data.MapId}, room {room}, at {place.X:0.00} {place.Y:0.00} ({doing})");
    }
}
