using GamePlay.Battle;

namespace Playthrough;

/// <summary>Who came how far in a match, by the places where they started. Times are battle seconds.</summary>
sealed class MatchStory
{
    readonly HashSet<UnitState> fallen = [];

    /// <summary>Where the hero started; 0 when it was no match.</summary>
    public int Start { get; private set; }

    /// <summary>What kinds of opponents there were, the weakest first.</summary>
    public string Rivals { get; private set; } = "";

    /// <summary>What place each start has brought: 1 for whoever was left, and for all who were when the hero fell.</summary>
    public SortedDictionary<int, int> Places { get; } = [];

    /// <summary>When one after the other fell.</summary>
    public List<double> Falls { get; } = [];

    public void Look(float now)
    {
        if (BattleManager.Instance is not { inBattle: true } battle || battle.GetModule<PVPManager>() is not { } match) return;
        UnitState[] fighters = [.. match.Fighters];
        IEnumerable<UnitState> rivals = fighters.Where(static one => one.camp != (int)Camp.Player);
        if (Rivals.Length == 0) Rivals = string.Join(' ', rivals.Select(static one => one.unitNumerical.RobotProperty!.Id).Order());
        foreach (UnitState one in fighters)
        {
            int start = (int)((CharState)one).StateMachine!.GetBlackboardValue(CharState.SM_KEY_BORN_ID)!;
            if (one.camp == (int)Camp.Player) Start = start;
            Places.TryAdd(start, 1);
            if (!one.dead || !fallen.Add(one)) continue;
            Places[start] = fighters.Length - Falls.Count;
            Falls.Add(Math.Round(now, 1));
        }
    }
}
