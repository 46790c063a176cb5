using Engine.Paths;
using GamePlay.Battle;

namespace GamePlay.AI;

/// <summary>
/// Lets an opponent walk on along the roads: straight on in a corridor, at its end back or aside, and at crossings now and then off to
/// another way.
/// </summary>
sealed class Wanderer(PlayerCharState opponent)
{
    /// <summary>The least seconds for which an opponent keeps to a way.</summary>
    const float DirCd = 1;

    readonly List<EDir> dirs = [], candidates = [];
    EDir curDir;
    float dirCd;

    /// <summary>Sets out in one of the directions that the road allows; false where there is no road.</summary>
    public bool Start()
    {
        if (!ReadRoad()) return false;
        Start(dirs[Dice.Play.Int(0, dirs.Count)]);
        return true;
    }

    public void Start(EDir dir) => (curDir, dirCd) = (dir, 0);

    public void Walk()
    {
        if (!ReadRoad()) return;
        bool isCrossing = Utils.HasNoCoaxial(dirs, curDir);
        if (!dirs.Contains(curDir)) Turn(isCrossing);
        else if (dirs.Count > 1 && isCrossing && CommonUtils.CheckRatio(0.5f) && dirCd > DirCd) Turn(true);
        (float x, float y) = curDir switch { EDir.Left => (-1f, 0f), EDir.Right => (1f, 0f), EDir.Up => (0f, 1f), _ => (0f, -1f) };
        opponent.OnMove(x, y);
        dirCd += Time.Delta;
    }

    /// <summary>Never straight back while there is a way aside.</summary>
    void Turn(bool isCrossing)
    {
        candidates.Clear();
        candidates.AddRange(dirs);
        if (isCrossing)
        {
            candidates.Remove(Utils.Negate(curDir));
            dirCd = 0;
        }
        curDir = candidates[Dice.Play.Int(0, candidates.Count)];
    }

    bool ReadRoad()
    {
        dirs.Clear();
        Directions ways = opponent.GetOpenWays();
        if (ways.HasFlag(Directions.Left)) dirs.Add(EDir.Left);
        if (ways.HasFlag(Directions.Right)) dirs.Add(EDir.Right);
        if (ways.HasFlag(Directions.Up)) dirs.Add(EDir.Up);
        if (ways.HasFlag(Directions.Down)) dirs.Add(EDir.Down);
        return dirs.Count > 0;
    }
}
