using System.Numerics;
using ConfigData;
using Engine;
using Engine.Physics;
using Engine.Skeletons;
using GamePlay.Battle;

namespace Playthrough;

// What foes are about to do, as far as their figures show it.
sealed partial class Foresight
{
    /// <summary>Plain blows that cost less fall too fast to be worth the shots.</summary>
    const float Scratch = 0.07f;

    /// <summary>The share of a bomb that he fears each second: whoever carries it may be shot.</summary>
    const float Fright = 0.5f;

    /// <summary>So long a bat draws back and then dives, and half her width.</summary>
    const float WindUp = 0.5f, Dive = 0.7f, Wing = 0.5f;

    /// <summary>What each foe is doing, since when, and where the hero was when it began: that is where runners and divers go.</summary>
    readonly Dictionary<UnitState, (string Doing, float Since, float Aim)> watched = [];

    void LookAt(EnemyCharState foe, TrackEntry play)
    {
        Vector2 at = foe.GetPosition();
        if (foe is not BatCharState && MathF.Abs(at.Y - place.Y) > FloorHeight) return;
        if (!watched.TryGetValue(foe, out (string Doing, float Since, float Aim) seen) || seen.Doing != play.AnimationName)
            watched[foe] = seen = (play.AnimationName, now, place.X);
        // Whoever saw a bomber run or a bat draw back knows what follows. What else somebody has just begun to do can't be told yet.
        float shown = play.Loops ? now - seen.Since : play.Time / play.Speed;
        bool isSeen = foe is BomberCharState || foe is BatCharState && play.AnimationName == "atk" || shown >= Eyes;
        string doing = isSeen ? play.AnimationName : "";
        float side = foe.faceSide == EFaceSide.Right ? 1 : -1;
        switch (foe)
        {
            case BomberCharState when doing is "sprint" or "skill1":
                LookAtBomber(foe, play, at.X, seen.Aim);
                break;
            case Boss2CharState boss when doing is "setout" or "skill":
                Boss2Skill.ParamData charge = boss.secondSkill.paramData;
                float speed = boss.Prop.Speed * (1 + (BuffTemplate.Get(charge.addBuffId)?.CharProp.SpeedDelta ?? 0)), seconds = charge.distance / speed;
                (float from, float until) = doing == "setout" ? (Left(play), Left(play) + seconds) : (0, seconds - (now - seen.Since));
                dangers.Add(Danger.Around(HarmOf(boss.secondSkill), at.X, 1 + Girth, from, until, side * speed));
                break;
            case Boss6CharState boss when doing == Boss6ComboSkill.SKILL_ANIM:
                LookAtDashes(boss, play, at.X, side);
                break;
            case Boss7CharState boss when doing == "skill":
                // Until he stops following there is no place that is better than another.
                float landing = TimeOf(play, "atk") - play.Time;
                Bomb.Data slam = Bomb.Get(boss.secondSkill.Data.SkillId)!;
                if (play.Time > TimeOf(play, "followEnd") + Eyes)
                    dangers.Add(Danger.Around(HarmOf(boss, slam.BombAtk2), at.X, slam.BombRange + Girth, landing, landing + Blast));
                break;
            case BatCharState when doing == "atk":
                LookAtShot(HarmOf(foe.mainSkill), at, foe.MoveDir * foe.RealSpeed, Wing);
                break;
            case BatCharState when doing == "store":
                // She dives where he was when she drew back.
                dangers.Add(Danger.Around(HarmOf(foe.mainSkill), seen.Aim, Wing + Girth, WindUp - (now - seen.Since), WindUp - (now - seen.Since) + Dive));
                break;
            case { mainSkill: MeleeSkill } and not BatCharState:
                LookAtArm(foe, doing == foe.mainSkill.Data.Anim ? (TimeOf(play, "atk") - play.Time) / play.Speed : -1, at.X, side);
                break;
        }
    }

    /// <summary>He runs to where the hero was, and burns a moment before he bursts.</summary>
    void LookAtBomber(EnemyCharState bomber, TrackEntry play, float at, float aim)
    {
        bool isRunning = play.AnimationName == "sprint";
        float burst = isRunning ? MathF.Abs(aim - at) / bomber.RealSpeed + bomber.GetSpineAnimLength("skill1") : Left(play);
        foreach (SkillObj skill in bomber.skills)
        {
            if (skill is not BomberSkill || Bullet.Get(skill.Data.BulletKeyId)?.BombIds is not [int id, ..] || Bomb.Get(id) is not { } bomb) continue;
            float harm = HarmOf(bomber, bomb.BombAtk2), reach = bomb.BombRange + Girth;
            dangers.Add(Danger.Around(harm, isRunning ? aim : at, reach, burst, burst + Blast));
            dangers.Add(Danger.Around(harm * Fright, at, reach, 0, burst, isRunning ? MathF.Sign(aim - at) * bomber.RealSpeed : 0, true));
        }
    }

    /// <summary>The blow falls where the arm reaches. Whoever stands there without a blow has one to expect.</summary>
    /// <param name="blow">Seconds until then; less than 0 without one.</param>
    void LookAtArm(EnemyCharState foe, float blow, float at, float side)
    {
        if (foe.refCollector?.GetObj<SceneObject>("BulletMelee")?.Get<BoxCollider>() is not { } arm) return;
        // Figures are drawn facing left.
        float harm = HarmOf(foe.mainSkill), reach = arm.Size.X / 2 + Girth;
        if (foe.enemyType == EEnemyType.Normal && (blow < 0 || harm < Scratch)) return;
        if (blow >= 0) dangers.Add(Danger.Around(harm, at - side * arm.Offset.X, reach, blow, blow + Blow));
        else dangers.Add(Danger.Around(harm / foe.mainSkill.Data.Cd, at - side * arm.Offset.X, reach, 0, Soon, side * foe.RealSpeed, true));
    }

    void LookAtDashes(Boss6CharState boss, TrackEntry play, float at, float side)
    {
        const float reach = 1.5f;
        int dash = 0;
        float start = 0;
        foreach ((float time, string name) in play.Animation!.Events)
        {
            if (name == Boss6ComboSkill.ATK_START_EVENT) start = time;
            if (name != Boss6ComboSkill.ATK_END_EVENT) continue;
            float length = boss.ComboMoves[Math.Min(dash++, boss.ComboMoves.Length - 1)], from = MathF.Max(0, start - play.Time);
            if (time < play.Time) continue;
            dangers.Add(Danger.Around(HarmOf(boss.secondSkill), at + side * reach, reach + Girth, from, time - play.Time, side * length / (time - start)));
            return;
        }
    }

    static float Left(TrackEntry play) => (play.Animation!.Length - play.Time) / play.Speed;

    static float TimeOf(TrackEntry play, string name)
    {
        foreach ((float at, string text) in play.Animation!.Events)
            if (text == name) return at;
        return -1;
    }
}
