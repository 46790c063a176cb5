namespace GamePlay.Battle;

// Whom a skill may aim at, and in which order.
public sealed partial class UnitManager
{
    /// <summary>The difference in height of their feet below which two units stand on one floor.</summary>
    const float SameFloor = 1;

    static readonly List<(UnitState unit, float distance)> candidates = [];
    static readonly List<UnitState> found = [];

    /// <summary>The targets of a skill in the order in which it should take them; null when there are none.</summary>
    /// <param name="skill">The skill; each of its rounds may search in another way.</param>
    /// <param name="exclude">Units to leave out, by id.</param>
    /// <param name="startPos">Where to search from, if not from the skill's owner.</param>
    public List<UnitState>? FindTarget(SkillObj? skill, List<int>? exclude = null, Vector2? startPos = null) =>
        ListTargets(skill, exclude, startPos) is { Count: > 0 } targets ? [.. targets] : null;

    public List<UnitState>? FindTargetRandom(SkillObj skill, List<int>? exclude = null, Vector2? startPos = null) =>
        Search(EFindTarget.Random, skill, exclude, startPos) is { Count: > 0 } targets ? [.. targets] : null;

    /// <summary>The targets that <see cref="FindTarget"/> finds, in a list that holds until the next search; empty when there are none.</summary>
    public List<UnitState> ListTargets(SkillObj? skill, List<int>? exclude = null, Vector2? startPos = null)
    {
        found.Clear();
        if (skill?.Data.FindType is not { Length: > 0 } ways) return found;
        EFindTarget way = ways[Math.Min(skill.round, ways.Length) - 1];
        return way == EFindTarget.None ? found : Search(way, skill, exclude, startPos);
    }

    public UnitState? FindFirstTarget(SkillObj? skill) => ListTargets(skill) is [var first, ..] ? first : null;

    /// <summary>Whether a skill may aim at a unit at all, wherever it is.</summary>
    public static bool CheckUnitCanFind(UnitState unit, SkillObj skill)
    {
        UnitState owner = skill.owner;
        return unit.GetSummonerRootOwner().camp != owner.GetSummonerRootOwner().camp
            && unit.Id != owner.Id
            && unit is { isInited: true, dead: false }
            && !unit.IsAtkIgnore()
            && (unit.CharType != ECharType.Door || !skill.Data.CheckTrigger.Contains(ECheckTrigger.IgnoreDoor));
    }

    /// <summary>From a point, or a circle around it, to the rim of a unit's body.</summary>
    public static float GetDistance(Vector2 fromPos, UnitState toUnit, float fromRadius) =>
        Vector2.Distance(fromPos, toUnit.GetPosition() + toUnit.Offset) - fromRadius - toUnit.Radius;

    public static bool IsOnFloor(float floor, UnitState unit) => MathF.Abs(floor - unit.GetPosition().Y) < SameFloor;

    List<UnitState> Search(EFindTarget way, SkillObj skill, List<int>? exclude, Vector2? startPos)
    {
        candidates.Clear();
        found.Clear();
        Vector2 from = startPos ?? skill.owner.GetPosition() + skill.owner.Offset;
        float floor = startPos?.Y ?? skill.owner.GetPosition().Y, range = skill.FindRange;
        foreach (UnitState unit in units.Values)
        {
            if (exclude != null && exclude.Contains(unit.Id) || !CheckUnitCanFind(unit, skill) || !Fits(way, unit, skill.owner, from, floor)) continue;
            float distance = GetDistance(from, unit, 0);
            if (distance < range) candidates.Add((unit, distance));
        }
        if (way is EFindTarget.Random or EFindTarget.RandomInScreen or EFindTarget.FaceTo) RandomUtils.FisherYatesShuffle(candidates);
        else candidates.Sort(static (a, b) => a.distance.CompareTo(b.distance));
        foreach ((UnitState unit, _) in candidates) found.Add(unit);
        return found;
    }

    static bool Fits(EFindTarget way, UnitState unit, UnitState owner, Vector2 from, float floor)
    {
        switch (way)
        {
            case EFindTarget.RandomInScreen or EFindTarget.NearlyInScreen:
                return Utils.InScreen(owner.GetPosition(), unit.GetPosition());
            case EFindTarget.NearlyOnFloor:
                return IsOnFloor(floor, unit);
            case EFindTarget.FaceTo:
                Vector2 place = unit.GetPosition();
                return IsOnFloor(floor, unit) && (owner.faceSide == EFaceSide.Left ? place.X < from.X : place.X > from.X);
            case EFindTarget.OnlyPlayer:
                return unit is CharState { CharType: ECharType.Char, IsMain: true };
            default:
                return true;
        }
    }
}
