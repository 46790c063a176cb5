using System.Numerics;
using ConfigData;
using Engine.Animation;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>
/// What will hurt him within the next moments, read from its signs: marks on the floor, shots in the air, arms that are lifted, somebody
/// who runs at him. No sign tells him anything before he has had the time to see it.
/// </summary>
sealed partial class Foresight
{
    /// <summary>So far ahead he thinks.</summary>
    const float Horizon = 2;

    const float Eyes = 0.25f;

    /// <summary>Half the width of his body, and its height.</summary>
    const float Girth = 0.45f, Height = 2.8f;

    /// <summary>What is higher or lower happens on another floor.</summary>
    const float FloorHeight = 2;

    /// <summary>A shot that falls less steeply comes along the floor: there is no way past it.</summary>
    const float Steep = 1;

    /// <summary>Half the width of a shot, and the time that a blow and a blast last.</summary>
    const float Shot = 0.2f, Blow = 0.15f, Blast = 0.05f;

    /// <summary>So far ahead he minds what may or may not hit him.</summary>
    const float Soon = 0.5f;

    /// <summary>So long dynamite burns at least once it lies there.</summary>
    const float Fuse = 0.95f;

    readonly List<Danger> dangers = [];
    Vector2 place;
    float now, health;

    public void Look(PlayerCharState hero)
    {
        dangers.Clear();
        place = hero.GetPosition();
        now = BattleManager.Instance.data.totalTime;
        health = hero.chaProp.hp;
        foreach (UnitState unit in BattleManager.Instance.units.units.Values)
        {
            if (unit.camp == hero.camp || unit.dead || !unit.isInited) continue;
            foreach (SkillObj skill in unit.skills)
                foreach (BulletState bullet in skill.fireBulletList)
                    if (bullet.prefab != null && bullet.timeElapsed >= Eyes) LookAt(bullet);
            if (unit is EnemyCharState foe && foe.spineAnim?.Current(0) is { Animation: not null } play) LookAt(foe, play);
        }
    }

    /// <summary>What he loses when he runs to one side for a while, and then stands: a share of his health.</summary>
    public float Harm(int side, float seconds, float speed, float room)
    {
        const float tick = 0.05f;
        float harm = 0;
        foreach (Danger danger in dangers)
        {
            for (float time = MathF.Max(danger.From, 0); time <= MathF.Min(danger.Until, Horizon); time += tick)
            {
                if (!danger.Hits(place.X + side * MathF.Min(speed * MathF.Min(time, seconds), room), time)) continue;
                harm += danger.IsRisk ? danger.Harm * tick : danger.Harm;
                if (!danger.IsRisk) break;
            }
        }
        return harm;
    }

    /// <param name="foe">Who strikes.</param>
    /// <param name="factor">What the weapon makes of his strength.</param>
    float HarmOf(UnitState foe, float factor)
    {
        CharacterProperty.Data strength = foe.GetChar()!.Prop;
        return factor * strength.Atk * (1 + strength.AtkDelta) * BattleManager.Instance.data.chapterConfig.EnemyAtkDelta / health;
    }

    float HarmOf(SkillObj skill) => HarmOf(skill.owner, skill.Data.Atk * skill.Data.Atk1);

    void LookAt(BulletState bullet)
    {
        Vector2 at = bullet.GetPosition(), way = at - place;
        switch (bullet)
        {
            case Boss5Bullet when MathF.Abs(bullet.tweenData.posEnd.Y - place.Y) < FloorHeight:
                dangers.Add(Danger.Around(HarmOf(bullet.skill), bullet.tweenData.posEnd.X,
                    1.4f + Girth, bullet.duration + Fuse, bullet.duration + Fuse + Blow));
                return;
            case OrbitingBullet:
                Vector2 middle = bullet.caster.GetSpinePoint(Constants.BATTLE_POINT_MIDDLE_KEY)!.Position;
                if (MathF.Abs(bullet.caster.GetPosition().Y - place.Y) < FloorHeight)
                    dangers.Add(Danger.Around(HarmOf(bullet.skill) * bullet.RealRotateSpeed,
                        middle.X, Vector2.Distance(at, middle) + Girth, 0, Soon, isRisk: true));
                return;
            case ModTaskLaserBullet { animator.State: { } clip }:
                LookAtBeam(bullet, TimeOf(clip, "atk")!.Value - bullet.timeElapsed, TimeOf(clip, "atkFinish")!.Value - bullet.timeElapsed);
                return;
            case { animator.State: { } clip } when FindBurst(clip) is { } burst:
                (float reach, float harm) = bullet.Data.BombIds is [int id, ..] && Bomb.Get(id) is { } bomb
                    ? (bomb.BombRange, HarmOf(bullet.caster, bomb.BombAtk2))
                    : ((bullet.collider!.Bounds.Max.X - bullet.collider.Bounds.Min.X) / 2, HarmOf(bullet.skill));
                if (MathF.Abs(way.Y) < FloorHeight)
                    dangers.Add(Danger.Around(harm, at.X, reach + Girth, burst - bullet.timeElapsed, burst - bullet.timeElapsed + Blast));
                return;
            case { fromPool: true, Data.PathType: EBulletPath.Line }:
                LookAtShot(HarmOf(bullet.skill), at, bullet.tweenData.dir * bullet.RealSpeed, Shot);
                return;
        }
    }

    /// <summary>It crosses his floor at a slant. One that lies flatter than he is high leaves no way out.</summary>
    void LookAtBeam(BulletState beam, float from, float until)
    {
        const float width = 0.25f;
        (float sin, float cos) = MathF.SinCos(beam.prefab!.LocalAngle * MathF.PI / 180);
        if (MathF.Abs(cos) < 0.3f) return;
        Vector2 at = beam.GetPosition();
        float lean = -sin / cos;
        dangers.Add(Danger.Around(HarmOf(beam.skill), at.X + lean * (place.Y + Height / 2 - at.Y),
            width / MathF.Abs(cos) + MathF.Abs(lean) * Height / 2 + Girth, from, until));
    }

    static float? FindBurst(AnimationClip clip) => TimeOf(clip, "bomb") ?? TimeOf(clip, "bombStart");

    static float? TimeOf(AnimationClip clip, string name)
    {
        foreach (ClipEvent one in clip.Events)
            if (one.Text == name) return one.At;
        return null;
    }

    /// <summary>From when it comes to the height of his head until it is at his feet.</summary>
    void LookAtShot(float harm, Vector2 at, Vector2 flight, float size)
    {
        if (flight.Y > -Steep || at.Y < place.Y) return;
        float from = MathF.Max(0, (at.Y - place.Y - Height - size) / -flight.Y), until = (at.Y - place.Y) / -flight.Y;
        dangers.Add(Danger.Around(harm, at.X + flight.X * from, size + Girth, from, until, flight.X));
    }
}
