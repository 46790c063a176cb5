using ConfigData;

namespace GamePlay.Battle;

/// <summary>Fires each of its row's bullets at another target, as long as there are any.</summary>
public abstract class AimedSkill : SkillObj
{
    readonly List<int> exclude = [];

    public override void AddBullet()
    {
        base.AddBullet();
        if (BulletRow is not { } row) return;
        exclude.Clear();
        for (int i = 0; i < row.Num; i++)
        {
            UnitState? aim = i == 0 ? target : battleManager.units.FindTarget(this, exclude) is [var next, ..] ? next : null;
            if (aim == null) return;
            exclude.Add(aim.Id);
            Launch(row, aim);
        }
    }

    protected abstract void Launch(Bullet.Data row, UnitState aim);
}
