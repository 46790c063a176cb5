using Engine.Tweens;

namespace GamePlay.Battle;

// How the hero dies and comes back.
public sealed partial class PlayerCharState
{
    internal const string GonePath = "Assets/Bundles/Prefabs/Battle/Effect/Gone.prefab", ReturnPath = "Assets/Bundles/Prefabs/Battle/Effect/Return.prefab";

    /// <summary>Seconds that a fallen hero lies there: one must see who it was.</summary>
    const float LyingSeconds = 1.2f;

    /// <summary>Seconds in which a fallen hero fades then, in a cloud that hides that one could look through him.</summary>
    const float FadeSeconds = 0.3f;

    /// <summary>The distance from the feet to the middle of a hero who was thrown on his back.</summary>
    const float Thrown = 0.7f;

    /// <summary>The room that a fallen hero takes behind his feet.</summary>
    const float Behind = 3;

    /// <summary>The room that the gun of a fallen hero takes before his feet.</summary>
    const float Before = 2.7f;

    /// <summary>Seconds in which a fallen hero slides to where there is room.</summary>
    const float Slide = 0.45f;

    /// <summary>The most seconds for which a hero who comes back is gone: nobody looks at an empty place for longer.</summary>
    const float LongestAbsence = 1;

    Tween fade, drop;

    /// <summary>The cloud in which the fallen hero has gone. It stands still with the battle.</summary>
    SceneObject? cloud;

    public override void Kill()
    {
        PickUpBody();
        base.Kill();
        if (curState == EUnitState.Attack) PauseFireSkills();
        ReturnGatlingEffect();
        MoveCommand = Vector2.Zero;
        StateMachine!.onEnter = null;
        StateMachine.TryGetNode<PlayerCharState_Move>()!.Hold();
        curState = EUnitState.Dead;
        StateMachine.ChangeState<PlayerCharState_Die>();
    }

    /// <summary>Shows how a hero falls. The battle stands still for the player's own, and when the last of his opponents falls.</summary>
    public void ShowDeath()
    {
        if (isMainPlayer) BattleManager.HoldFor(this);
        // No shot stays, or the beam that has felled him would burn on in him, and the lightning would stand there.
        if (isMainPlayer && BattleManager.battleType == EBattleType.PVP && data.ReviveList.Count == 0) BattleManager.CeaseFire();
        base.Resume();
        EndFlashes();
        if (isMainPlayer)
        {
            MessageCenter.Broadcast(MessageConst.PlayerDead, MessageCenter.NoArgs);
            TimerMgr.Instance.AddSingleTimer(GetSpineAnimLength("die"), ReviveOrFail, "PlayerCharState die");
        }
        List<int>? lost = BattleManager.battleType == EBattleType.PVP ? ((PlayerBagState)bagState).LoseUnSafe() : null;
        LieDown(lost);
    }

    /// <summary>Ends what would burn on while the battle stands still: the last shot's flash at the hero's gun, and the last blow's mark on his body.</summary>
    void EndFlashes()
    {
        ResumeHitEffects();
        if (GetWeaponPointFire() is not { } muzzle) return;
        foreach (SceneObject flash in muzzle.Children) flash.ParticleCollector()?.Resume();
    }

    /// <summary>Lets the hero fall, lie there for a moment and go in a cloud.</summary>
    void LieDown(List<int>? lost)
    {
        AudioMgr.Instance.PlaySound3D("die_hero", GetPosition());
        HideSearchBar();
        // Without this the gun would point to where he has aimed last, free in the air.
        ResetBoneRotation();
        SetSpineEmpty(ReloadTrack, 0);
        SetSpineAnim(BodyTrack, "die", false);
        FallOver(charObj!.goRoot!);
        fade = spineAnim!.DOValue(1, 0, FadeSeconds, left => Fade(MathF.Min(2 * left, 1))).Delay(LyingSeconds).OnStart(() => GoInCloud(lost));
    }

    /// <summary>Brings the hero back a moment later, with what the last of his revives gives.</summary>
    /// <param name="fromVideo">The revive has been granted for a video just now.</param>
    public void Revive(bool fromVideo)
    {
        if (fromVideo) data.Revive();
        // The battle waits for him, so nothing would move but what he comes back in.
        cloud?.ParticleCollector()?.Resume();
        ShowEffect(ReturnPath, GetPosition())?.ParticleCollector()?.SetPace(1);
        float absence = MathF.Min(GetSpineAnimLength("idle1"), LongestAbsence);
        TimerMgr.Instance.AddSingleTimer(absence - GetSpineAnimLength(CrouchAnim), Appear, "PlayerCharState appear");
        TimerMgr.Instance.AddSingleTimer(absence, StandUp, "PlayerCharState revive");
    }

    void ReviveOrFail()
    {
        if (!IsFighting()) return;
        if (data.ReviveList.Count > 0) Revive(false);
        else if (BattleManager.GetModule<PVPManager>() is { } match) match.Fail();
        else BattleManager.GetModule<PVEManager>()?.Fail(false);
    }

    /// <summary>Lets the hero get up in the thick of the cloud: he stands when the battle goes on.</summary>
    void Appear()
    {
        if (!IsFighting() || !dead) return;
        PickUpBody();
        Fade(1);
        base.Resume();
        GetUp();
    }

    void StandUp()
    {
        if (!IsFighting() || !dead) return;
        float hpRate = data.ReviveList.Pop();
        ShowEffect(Constants.REVIVE_EFFECT_PATH, GetPosition());
        DLog.LogFormat("角色以{0:P0}血量复活", hpRate);
        CharRigidbody2D.Type = Engine.Physics.BodyType.Dynamic;
        StateMachine!.onEnter = ResetBoneRotation;
        // Alive first: the bar that RestProp refreshes stays hidden for the dead.
        Reset();
        RestProp(hpRate);
        StartIdle();
        immuneTime = Constants.REVIVE_TIME;
        charObj!.reviveShield?.Show(this);
        BattleManager.LetGo(this);
        AudioMgr.Instance.PlaySound("fuhuo");
        AudioMgr.Instance.PlayMusic(BattleManager.data.mapConfig.BGM!);
        MessageCenter.Broadcast(MessageConst.PlayerAlive, MessageCenter.NoArgs);
    }

    /// <summary>
    /// Lets only the hero's body fall: he comes back where he died. It slides away from a wall, in which he would lie, and from the end of a roof.
    /// </summary>
    void FallOver(SceneObject body)
    {
        float ahead = faceSide == EFaceSide.Right ? 1 : -1;
        Vector2 place = MapObj.FindGround(GetPosition(), out Vector2 floor) ? floor : GetPosition();
        float way = ahead * (FindLack(place, -ahead, Behind) - FindLack(place, ahead, Before));
        if (way != 0) drop = Tween.Move(body, place + new Vector2(way, 0), Slide);
        else if (!IsOnFloor()) drop = Drop(body);
    }

    /// <summary>How much of the room that a fallen hero needs on one side isn't there.</summary>
    float FindLack(Vector2 place, float side, float room)
    {
        float lack = 0;
        while (lack < room && FindRoadBeside(place, side * (room - lack)) == null) lack += 0.25f;
        return lack;
    }

    /// <summary>Hides the fallen hero in a cloud. What he has lost comes out of it: before, it would hide how he falls.</summary>
    void GoInCloud(List<int>? lost)
    {
        cloud = ShowEffect(GonePath, charObj!.goRoot!.Position + new Vector2(faceSide == EFaceSide.Right ? -Thrown : Thrown, 0));
        if (lost != null) MapObj.CreateBox(Id * 100 + 1, GetPosition(), lost);
    }

    SceneObject? ShowEffect(string path, Vector2 place)
    {
        if (PoolManager.Get(path, EPoolType.Battle) is not { } effect) return null;
        effect.SetParent(BattleRoot.GetLayer(layer));
        effect.Position = place;
        return effect;
    }

    /// <summary>Whether the hero is still needed: the player may have left the battle in the meantime.</summary>
    bool IsFighting() => !isReleased && BattleManager is { inBattle: true } battle && battle.units.GetPlayerChar() == this;

    void PickUpBody()
    {
        fade.Kill();
        drop.Kill();
        if (isComingDown) SetInAir(false);
        charObj!.goRoot!.LocalPosition = Vector2.Zero;
    }
}
