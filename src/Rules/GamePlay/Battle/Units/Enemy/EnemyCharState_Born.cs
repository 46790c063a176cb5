using Engine.Physics;
using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>An enemy comes into the map: he stands up somewhere, slides down a rope, or glides down under a parachute.</summary>
public partial class EnemyCharState_Born : IStateNode
{
    MapBorn? mapBorn;

    protected EnemyCharState enemy { get; private set; } = null!;

    /// <summary>The enemy is still being born: timers may ring after he has come otherwise, or was killed.</summary>
    protected bool IsCurrent { get; private set; }

    public void OnCreate(StateMachine machine) => enemy = (EnemyCharState)machine.Owner!;

    public virtual void OnEnter()
    {
        IsCurrent = true;
        CharState.InitArg arg = (CharState.InitArg)enemy.StateMachine!.GetBlackboardValue(CharState.SM_KEY_INIT_ARG)!;
        if (enemy.isSummon)
        {
            if (arg.hasBornPos) ComeInCloud(arg.bornPos);
            else Fail("被召唤的敌人 没有初始位置");
            return;
        }
        mapBorn = UnitState.BattleManager.mapObj.GetBorn(arg.bornId);
        if (mapBorn == null)
        {
            Fail($"怪物出生 找不到出生点[{arg.bornId}]");
            return;
        }
        SetPosition(mapBorn.type == EBornType.Range && MapObj.FindGround(mapBorn.GetStartPos(), out Vector2 ground) ? ground : mapBorn.GetStartPos());
        enemy.SetFaceSide(mapBorn.faceSide);
        switch (mapBorn.type)
        {
            case EBornType.Range: StartInRange(arg); break;
            case EBornType.Rope: StartOnRope(mapBorn); break;
            case EBornType.Paradrop: StartParadrop(mapBorn); break;
            default: Fail($"怪物出生 出生点[{arg.bornId}]配置的类型无法解析"); break;
        }
    }

    public virtual void OnUpdate(float deltaTime)
    {
        switch (mapBorn?.type)
        {
            case EBornType.Range:
                if (!enemy.bornAniming) enemy.OnBornFinish();
                break;
            case EBornType.Rope:
                if (isRopeJump) Jump();
                else Slide(deltaTime);
                break;
            case EBornType.Paradrop:
                SetPosition(Glide(deltaTime));
                CheckLanding();
                break;
        }
    }

    public void OnExit()
    {
        IsCurrent = false;
        mapBorn = null;
        LetParachuteGo();
        enemy.HasGravity = false;
        enemy.CharRigidbody2D.Force = enemy.CharRigidbody2D.Velocity = Vector2.Zero;
    }

    protected virtual void SetPosition(Vector2 position) => enemy.SetPosition(position);

    protected virtual void TryPlayBornAnim()
    {
        enemy.bornAniming = enemy.characterData.HasBornAnim && enemy.HasSpineAnim("born");
        if (enemy.bornAniming) PlayBornAnim("Enemy TryPlayBornAnim");
    }

    protected void PlayBornAnim(string debugKey)
    {
        enemy.bornAniming = true;
        enemy.SetSpineAnim(0, "born", false);
        enemy.After(enemy.GetSpineAnimLength("born"), () =>
        {
            if (!IsCurrent) return;
            enemy.SetSpineAnim(0, "idle", true);
            enemy.bornAniming = false;
        }, debugKey);
    }

    /// <summary>Brings an enemy whom a skill has called, who fights at once. The cloud in which others go hides that he wasn't there a moment ago.</summary>
    void ComeInCloud(Vector2 place)
    {
        SetPosition(place);
        EnemyCharState_Die.ShowDieEffect(enemy);
    }

    void StartInRange(CharState.InitArg arg)
    {
        enemy.HasGravity = true;
        enemy.SetSpineAnim(0, "idle", true, trackTime: Dice.Play.Float(0, 0.5f));
        if (!arg.bornNearPlayer || enemy.charObj!.waitBornCheck is not { } check)
        {
            TryPlayBornAnim();
            return;
        }
        Hide(true);
        check.SetTrigger(() =>
        {
            Hide(false);
            TryPlayBornAnim();
        });
    }

    void Hide(bool isHidden)
    {
        enemy.bornAniming = isHidden;
        enemy.charObj!.goRoot!.SetActive(!isHidden);
        enemy.charObj.SetShadowActive(!isHidden);
        enemy.charObj.waitBornCheck!.Owner.SetActive(isHidden);
    }

    /// <summary>Notices that the enemy has landed, on a floor or on the lid over a ladder's hole in it.</summary>
    void CheckLanding()
    {
        Space.Overlap(enemy.collider!, touched, Layers.Mask(Constants.LAYER_GROUP_GROUND));
        foreach (Collider floor in touched)
        {
            // The enemy's head may touch a ceiling: that is no landing.
            if (floor.Bounds.Max.Y > enemy.GetPosition().Y + LandingDepth) continue;
            enemy.charObj!.SetShadowActive(true);
            enemy.OnBornFinish();
            return;
        }
    }

    void Fail(string problem)
    {
        DLog.LogError(problem);
        enemy.Kill();
    }
}
