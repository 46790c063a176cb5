namespace GamePlay.Battle;

/// <summary>A survivor who goes with the hero and helps him with some shots before he runs to the landing place.</summary>
[Char("SurvivorFollowState")]
public sealed class SurvivorFollowState : SurvivorState
{
    const float CHECK_INTERVAL = 0.5f;

    PlayerCharState? player;
    SkillObj? followSkill;
    ParamData paramData;
    bool canFollow;
    float checkCd;
    int fireCount;

    public override void Init(MapSurvivor mapSurvivor, int charId)
    {
        base.Init(mapSurvivor, charId);
        paramData = SimpleJsonParser.Deserialize<ParamData>(Param);
    }

    public override void OnRescued()
    {
        player = BattleManager.units.GetPlayerChar();
        if (mapSurvivor.goFirePoint is { } muzzle) muzzle.Slot = muzzle.Point = "fire";
    }

    public override void OnRewardAnimFinish()
    {
        fireCount = 0;
        canFollow = true;
        companion.Hero = player;
        checkCd = CHECK_INTERVAL;
        mapSurvivor.goOpenDoor.SetActive(true);
        SetSpineAnim(0, "idle3", true);
        if (paramData.skillId < 1)
        {
            FollowFinish();
            return;
        }
        followSkill = LearnHeldSkill(paramData.skillId);
    }

    public override void OnUpdate(float deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (!canFollow) return;
        checkCd += deltaTime;
        if (checkCd < CHECK_INTERVAL) return;
        checkCd -= CHECK_INTERVAL;
        CheckState();
    }

    /// <summary>Lets the survivor go on without a stop if the hero did: he has come to where his place was when he looked.</summary>
    public override void OnMoveEnd()
    {
        base.OnMoveEnd();
        if (canFollow && !GoToPlayer() && !IsClimbing) SetSpineAnim(0, "idle3", true);
    }

    public override void OnSkillTriggerEnd(SkillObj skill)
    {
        if (skill != followSkill) return;
        fireCount++;
        if (fireCount >= paramData.count) FollowFinish();
    }

    public override SceneObject? GetSpinePoint(string name) =>
        name == Constants.BATTLE_POINT_FIRE2_KEY ? mapSurvivor.goFirePoint?.Owner : base.GetSpinePoint(name);

    void CheckState()
    {
        if (!followSkill!.isFire && player is { dead: false } && !GoToPlayer() && !IsClimbing) FireAtFirst(followSkill);
    }

    /// <returns>False where the survivor is in his place, or can't come nearer.</returns>
    bool GoToPlayer()
    {
        if (followSkill!.isFire || player is not { dead: false }) return false;
        if (companion.Call() is not { } spot) return false;
        if (!mapSurvivor.MoveToPos(spot))
        {
            companion.GiveUp();
            return false;
        }
        if (spineAnim!.Current(0)?.AnimationName is not ("run" or ClimbAnim)) SetSpineAnim(0, "run", true);
        return true;
    }

    void FollowFinish()
    {
        canFollow = false;
        companion.Hero = null;
        mapSurvivor.goOpenDoor.SetActive(false);
        mapSurvivor.ToExtraction();
    }

    public struct ParamData
    {
        /// <summary>The skill with which the survivor shoots.</summary>
        public int skillId;

        /// <summary>The number of shots before the survivor runs to the ship.</summary>
        public int count;
    }
}
