using Engine.Audio;

namespace GamePlay.Battle;

/// <summary>
/// One stretch of a laser's beam, from the laser or from whom the stretch before it burns. It looks for somebody new when its
/// target is gone; the stretches behind it begin anew then.
/// </summary>
[Bullet("LaserBullet")]
public sealed class LaserBullet : BulletState
{
    const string Hum = "weapon_jiguangqi";

    /// <summary>Seconds that a beam without a target rests before it looks for one.</summary>
    const float Rest = 0.1f;

    /// <summary>Seconds that a beam without a target hums on.</summary>
    const float Ring = 0.25f;

    /// <summary>The id that stands for a target that is being looked for.</summary>
    const int Nobody = -1;

    readonly List<LaserBullet> ownBulletList = [];
    readonly List<int> ownHitList = [];
    readonly Action<AudioSource?> keepSound;

    /// <summary>All stretches of the beam, which share this list.</summary>
    List<LaserBullet> bulletList = null!;

    /// <summary>The ids of those whom each of the stretches burns, which share this list.</summary>
    List<int> hitList = null!;

    LaserBullet? parentBullet;
    SceneObject transLine = null!, transHit = null!;
    Vector2 targetPos;
    float interval, findInterval;
    bool noTarget, isFirstFrame, isPlaySound;
    AudioSource? audioSound;

    public LaserBullet() => keepSound = KeepSound;

    /// <summary>Stretches between the laser and this one.</summary>
    public int Index { get; private set; }

    Vector2 StartPos => parentBullet?.targetPos ?? caster.PointAt(Constants.BATTLE_POINT_FIRE_KEY);

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        parentBullet = fromBullet as LaserBullet;
        (bulletList, hitList, Index) = parentBullet == null
            ? (ownBulletList, ownHitList, 0)
            : (parentBullet.bulletList, parentBullet.hitList, parentBullet.Index + 1);
        if (parentBullet == null)
        {
            bulletList.Clear();
            hitList.Clear();
        }
        bulletList.Add(this);
        hitList.Add(target!.Id);
        collider!.Enabled = false;
        transLine = refCollector!.GetObj<SceneObject>("line")!;
        transHit = refCollector.GetObj<SceneObject>("goHit")!;
        interval = 0;
        isFirstFrame = true;
        isPlaySound = false;
        SetNoTarget(false);
        LinkToTarget(0);
    }

    public override void OnStart()
    {
        base.OnStart();
        isFirstFrame = false;
    }

    public override void OnUpdate(float dt) => LinkToTarget(dt);

    /// <summary>From now on the beam burns whoever is in its way, too.</summary>
    public void AllowHitPath() => collider!.Enabled = true;

    public override void OnHit(UnitState unit)
    {
        // It never wears out.
        hp++;
        SingleDamage(unit);
    }

    public override void Pause()
    {
        base.Pause();
        if (noTarget) EndSound();
        if (isPlaySound) StopSound();
    }

    public override void Resume()
    {
        base.Resume();
        if (isPlaySound) PlaySound();
    }

    public override void OnRemove()
    {
        EndSound();
        base.OnRemove();
    }

    public override void ExitBattle()
    {
        EndSound();
        base.ExitBattle();
    }

    void LinkToTarget(float dt)
    {
        if (waitRemove) return;
        if (caster.isReleased)
        {
            DropFrom(0);
            return;
        }
        if (noTarget && !Wake(dt)) return;

        bool isLost = !isFirstFrame && (target is not { dead: false } || target.IsAtkIgnore());
        if ((isLost || UnitManager.GetDistance(GetPosition(), target!, 0) > skill.Data.AtkRange) && !Retarget()) return;
        Draw(StartPos);
        if (hitList.Count - 1 == Index) TryAddBullet();
        Burn(dt);
    }

    /// <summary>Only the first stretch waits for a target; the others go without one.</summary>
    bool Wake(float dt)
    {
        findInterval += dt;
        if (findInterval > Ring) EndSound();
        if (findInterval < Rest || !FindTarget(StartPos)) return false;
        SetNoTarget(false);
        prefab!.SetActive(true);
        SetPosition(StartPos);
        return true;
    }

    bool Retarget()
    {
        DropFrom(Index + 1);
        if (FindTarget(StartPos)) return true;
        if (Index > 0)
        {
            DropFrom(Index);
            return false;
        }
        SetNoTarget(true);
        findInterval = 0;
        prefab!.SetActive(false);
        return false;
    }

    /// <summary>Whom this stretch has burnt so far may be its next target, too.</summary>
    bool FindTarget(Vector2 from)
    {
        hitList[Index] = Nobody;
        if (battleManager.units.ListTargets(skill, hitList, from) is not [var next, ..]) return false;
        target = next;
        hitList[Index] = next.Id;
        return true;
    }

    void TryAddBullet()
    {
        if (Index >= Data.PassNum || target == null) return;
        if (battleManager.units.ListTargets(skill, hitList, targetPos) is [var next, ..])
            battleManager.bullets.AddOneBullet(skill, Data, targetPos, Vector2.Zero, next, 0, this);
    }

    void DropFrom(int first)
    {
        for (int i = bulletList.Count - 1; i >= first; i--)
        {
            battleManager.bullets.RemoveBullet(bulletList[i]);
            bulletList.RemoveAt(i);
            hitList.RemoveAt(i);
        }
    }

    void Draw(Vector2 start)
    {
        targetPos = target!.PointAt(Constants.BATTLE_POINT_AIM_KEY);
        SetPosition(start);
        transLine.LocalAngle = Utils.AngleFromUp(targetPos - start);
        transLine.LocalScale = new(1, Vector2.Distance(start, targetPos));
        transHit.Position = targetPos;
    }

    void Burn(float dt)
    {
        interval += dt;
        if (interval < Data.AtkInterval) return;
        interval = 0;
        skill.OnHit(target!, this);
        SingleDamage(target!);
        target!.OnHit(this);
    }

    void SetNoTarget(bool isNobody)
    {
        noTarget = isNobody;
        if (Index > 0 || isPlaySound || isNobody) return;
        isPlaySound = true;
        PlaySound();
    }

    /// <summary>Each in a pitch of its own: two of the same would be one, only louder.</summary>
    void PlaySound() =>
        AudioMgr.Instance.PlaySound3D(Hum, target!.PointAt(Constants.BATTLE_POINT_AIM_KEY), Dice.Looks.Float(0.95f, 1.05f), isLoop: true, callback: keepSound);

    /// <summary>The clip may come when the beam is out already.</summary>
    void KeepSound(AudioSource? source)
    {
        if (isPlaySound && audioSound == null) audioSound = source;
        else AudioMgr.Instance.StopSound3D(source);
    }

    void StopSound()
    {
        AudioMgr.Instance.StopSound3D(audioSound);
        audioSound = null;
    }

    void EndSound()
    {
        if (!isPlaySound) return;
        isPlaySound = false;
        StopSound();
    }
}
