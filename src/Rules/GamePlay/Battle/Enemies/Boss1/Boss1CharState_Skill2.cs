using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>Throws a row of balls, one after the other, with two gaps in which one can stand.</summary>
public sealed class Boss1CharState_Skill2 : IStateNode
{
    const float BULLET_WIDTH = 1.8f;
    const float EMPTY_WIDTH = 1.5f;
    const int SideBullets = 7;
    const int Gaps = 2;

    Boss1CharState boss = null!;

    public void OnCreate(StateMachine machine) => boss = (Boss1CharState)machine.Owner!;

    public void OnEnter()
    {
        boss.SetSpineAnim(0, "skill", false);
        boss.AddSpineAnim(0, "idle", true);
    }

    public void OnSpineEvent(string animName, string eventName)
    {
        if (animName != "skill" || eventName != "atk") return;
        StartCreateBullets();
        boss.secondSkill.OnTriggerEnd();
    }

    void StartCreateBullets()
    {
        Vector2 hero = boss.player!.GetPosition();
        Vector2 middle = MapObj.FindGround(hero, out Vector2 ground) ? ground : hero;
        List<Vector2> places = [];
        for (int i = -SideBullets; i <= SideBullets; i++) places.Add(middle + new Vector2(BULLET_WIDTH * i, 0));
        for (int gap = 0; gap < Gaps; gap++)
        {
            int at = Dice.Play.Int(1, places.Count);
            for (int i = 0; i < places.Count; i++) places[i] += new Vector2(i < at ? -EMPTY_WIDTH / 2 : EMPTY_WIDTH / 2, 0);
        }
        FireBullets(places);
    }

    void FireBullets(List<Vector2> places)
    {
        Boss1Skill skill = boss.secondSkill;
        if (skill.BulletRow is not { } row) return;
        RandomUtils.FisherYatesShuffle(places);
        for (int i = 0; i < places.Count; i++)
        {
            Vector2 place = MapObj.FindImpact(places[i]);
            float wait = skill.paramData.interval * (i + 1);
            boss.After(wait, () => UnitState.BattleManager.bullets.AddBullet(skill, row, place, Vector2.Zero, null), "Boss1 ball");
        }
    }
}
