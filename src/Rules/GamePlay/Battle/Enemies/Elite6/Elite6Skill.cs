namespace GamePlay.Battle;

/// <summary>Some discs, one a round; how many is a matter of luck.</summary>
public abstract class Elite6Skill<TParam> : ParamSkill<TParam> where TParam : struct
{
    protected void OnTrigger(int roundMin, int roundMax)
    {
        Data.Round = Dice.Play.Int(roundMin, roundMax + 1);
        owner.SetSpineAnim(0, "skill", false);
        owner.AddSpineAnim(0, "idle", true);
        base.OnTrigger();
    }

    public override void TriggerRound()
    {
        base.TriggerRound();
        AddBullet();
        RoundEnd();
    }
}
