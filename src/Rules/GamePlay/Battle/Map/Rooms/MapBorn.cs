using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>A place where units come into the map.</summary>
[StartOrder(-2)]
public sealed class MapBorn : Component
{
    /// <summary>The number by which waves name the point; several may share one.</summary>
    public int id;
    public int area;
    public EBornType type;

    /// <summary>The place itself; the upper end of a rope.</summary>
    public SceneObject goStart = null!;

    /// <summary>The lower end of a rope.</summary>
    public SceneObject? goEnd;
    public SpriteRenderer? ropeSprite;

    /// <summary>The width and the height over which units are strewn around the place.</summary>
    public float rangeWidth, rangeHeight;

    /// <summary>Waves without a place of their own may come here.</summary>
    public bool canRandom;

    /// <summary>The point is open from the start.</summary>
    public bool playerBorn;

    // How units come: the speed on the rope, the angles of a jump, and where they look.
    public float ropeSpeed, angleMin, angleMax;
    public EFaceSide faceSide;

    /// <summary>The room around the point; -1 for none.</summary>
    public int roomId { get; private set; } = -1;

    public bool CanRandom => canRandom;
    public bool IsUnlock { get; internal set; }

    public void Unlock() => IsUnlock = true;

    /// <summary>Where the next unit begins.</summary>
    public Vector2 GetStartPos()
    {
        Vector2 start = goStart.Position;
        if (type == EBornType.Rope) return start;
        return start + new Vector2(Strewn(rangeWidth), Strewn(rangeHeight));
    }

    /// <summary>Where a unit stands when it has arrived.</summary>
    public Vector2 GetPosition() => type == EBornType.Rope ? goEnd!.Position : goStart.Position;

    public float GetRopeLength() => Vector2.Distance(goStart.Position, goEnd!.Position);

    public Vector2 GetRopeDir() => Utils.Direction(goEnd!.Position - goStart.Position);

    public SceneObject GetTransStart() => goStart;

    public bool IsPlayerInRoom()
    {
        if (roomId == -1 || BattleManager.Instance.units.GetPlayerChar() is not { } hero) return false;
        foreach (MapRoom room in MapObj.GetAllRoom(hero.collider!))
            if (room.roomId == roomId) return true;
        return false;
    }

    protected override void OnStarted()
    {
        IsUnlock = playerBorn;
        MapObj.Instance.AddBorn(this);
        roomId = MapObj.GetRoom(goStart.Position)?.roomId ?? -1;
    }

    static float Strewn(float range) => range == 0 ? 0 : Dice.Play.Float(-range / 2, range / 2);
}
