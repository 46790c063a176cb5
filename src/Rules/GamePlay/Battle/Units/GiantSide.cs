namespace GamePlay.Battle;

/// <summary>
/// The side of a hero that a boss or an elite has taken, or on which he searches something. Whoever goes with the hero keeps to the other one: in
/// between one would see neither. All of them go by this decision. It holds for a while, because blows push a giant to and fro, and he runs past the hero.
/// </summary>
public sealed class GiantSide(PlayerCharState hero)
{
    /// <summary>The distance within which a giant takes a side of the hero.</summary>
    public const float Reach = 5.5f;

    /// <summary>A giant who is no further aside than this stands in the hero, and on neither side.</summary>
    const float Inside = 1;

    /// <summary>Battle seconds for which a side stays taken after the giant has left it.</summary>
    const float Hold = 2;

    /// <summary>-1 for the left, 1 for the right, 0 for none.</summary>
    int taken;
    float holdLeft;

    public bool IsTaken(float side) => taken != 0 && MathF.Sign(side) == taken;

    public void Update(float deltaTime)
    {
        int now = Find();
        holdLeft = now == taken ? Hold : holdLeft - deltaTime;
        if (taken != 0 && holdLeft > 0) return;
        (taken, holdLeft) = (now, Hold);
    }

    /// <summary>With one on each side no place is better.</summary>
    int Find()
    {
        bool isLeft = false, isRight = false;
        foreach (UnitState unit in UnitState.BattleManager.units.units.Values)
        {
            if (unit is not EnemyCharState { dead: false, enemyType: not EEnemyType.Normal } giant) continue;
            Vector2 way = giant.GetPosition() - hero.GetPosition();
            if (way.Length() < Reach) Take(way.X);
        }
        if (hero.AtHand is MapSearchArea thing) Take(thing.Owner.Position.X - hero.GetPosition().X);
        return isLeft == isRight ? 0 : isRight ? 1 : -1;

        void Take(float way)
        {
            isLeft |= way < -Inside;
            isRight |= way > Inside;
        }
    }
}
