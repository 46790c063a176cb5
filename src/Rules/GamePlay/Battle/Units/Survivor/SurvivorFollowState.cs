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
        checkCd = CHECK_INTERVAL;
        mapSurvivor.SetLayer(true);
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

    /// <summary>He has come to where the hero was when he looked. If that has gone on he does so too, without a stop.</summary>
    public override void OnMoveEnd()
    {
        base.OnMoveEnd();
        if (canFollow && !GoToPlayer()) SetSpineAnim(0, "idle3", true);
    }

    public override void OnSkillTriggerEnd(SkillObj skill)
    {
        if (skill != followSkill || ++fireCount < paramData.count) return;
        FollowFinish();
    }

    public override SceneObject? GetSpinePoint(string name) =>
        name == Constants.BATTLE_POINT_FIRE2_KEY ? mapSurvivor.goFirePoint?.Owner : base.GetSpinePoint(name);

    void CheckState()
    {
        if (!followSkill!.isFire && player is { dead: false } && !GoToPlayer() && IsNearPlayer()) FireAtFirst(followSkill);
    }

    /// <summary>From a ladder that the hero has left he goes on, or he would stand in the floor.</summary>
    bool IsNearPlayer() => Vector2.Distance(GetPosition(), player!.GetPosition()) <= ReachOf(player) + Tolerance && (!IsClimbing || player.IsClimbing);

    /// <returns>False where he is in his place, or can't come nearer.</returns>
    bool GoToPlayer()
    {
        if (followSkill!.isFire || player is not { dead: false }) return false;
        Vector2 place = FindPlaceBeside(player);
        bool isHidden = IsHiddenBy(player) && place != player.GetPosition();
        if (IsNearPlayer() && !isHidden || !mapSurvivor.MoveToPos(place)) return false;
        if (spineAnim!.Current(0)?.AnimationName is not ("run" or ClimbAnim)) SetSpineAnim(0, "run", true);
        return true;
    }

    void FollowFinish()
    {
        canFollow = false;
        mapSurvivor.goOpenDoor.SetActive(false);
        mapSurvivor.ToExtraction();
    }

    public struct ParamData
    {
        /// <summary>What he shoots with, and how often.</summary>
        public int skillId, count;
    }
}
