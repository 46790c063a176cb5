namespace GamePlay.Battle;

/// <summary>Lets blades burst out of an enemy and bounce around the screen.</summary>
[Skill("SharpBladeSummonSkill")]
public sealed class SharpBladeSummonSkill : ScreenReboundSkill
{
    readonly List<int> exclude = [];

    /// <param name="excluded">Somebody out of whom they don't come: he is about to die.</param>
    public void SummonBullets(UnitState? excluded)
    {
        if (BulletRow is not { } row) return;
        exclude.Clear();
        if (excluded != null) exclude.Add(excluded.Id);
        Vector2 dir = Vector2.One;
        for (int i = 0; i < row.Num; i++)
        {
            UnitState source = battleManager.units.FindTarget(this, exclude) is [var first, ..] ? first : owner;
            dir = Utils.RotateByZ(dir, 90 * Dice.Play.Int(0, 4));
            AddBullet(row, source.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY), dir, null);
        }
    }

    /// <summary>Lets blades burst out of an enemy with each of somebody's listed skills.</summary>
    public static void SummonBullets(UnitState owner, List<int>? skillIds, UnitState? excluded)
    {
        if (skillIds == null) return;
        foreach (int id in skillIds) (EffectSkills.Find(owner, id) as SharpBladeSummonSkill)?.SummonBullets(excluded);
    }
}
