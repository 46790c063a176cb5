using Engine.Animation;
using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A bat's dive: she draws back, then shoots down at where her prey was, and a little further.</summary>
public sealed class BatCharState_Attack : IStateNode
{
    const float WindUp = 0.5f, Beyond = 0.2f;

    BatCharState bat = null!;
    Vector2 flyDir;
    float distance, flyTime;

    /// <summary>Seconds since the bat began to draw back. In ice she stays as she is.</summary>
    float windUp;

    /// <summary>How far the bat has drawn back, from 0 to 1. In each frame she is moved by what is new of it, and a blow may push her as well.</summary>
    float Drawn => Easing.Apply(Ease.OutQuad, MathF.Min(windUp / WindUp, 1));

    public void OnCreate(StateMachine machine) => bat = (BatCharState)machine.Owner!;

    public void OnEnter()
    {
        Vector2 way = bat.target!.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY) - bat.GetPosition();
        distance = way.Length();
        flyDir = distance > 0.00001f ? way / distance : -Vector2.UnitY;
        bat.TurnTo(flyDir.X);
        bat.SetSpineAnim(0, "store", true);
        bat.MoveDir = Vector2.Zero;
        windUp = 0;
    }

    public void OnUpdate(float deltaTime)
    {
        if (windUp < WindUp)
        {
            float drawn = Drawn;
            windUp += deltaTime;
            bat.SetPosition(bat.GetPosition() - flyDir * (Drawn - drawn));
            if (windUp >= WindUp) Dive();
            return;
        }
        bat.SetPosition(bat.GetPosition() + flyDir * bat.RealSpeed * deltaTime);
        flyTime -= deltaTime;
        if (flyTime <= 0) bat.mainSkill.RoundEnd();
    }

    public void OnExit()
    {
        bat.MoveDir = Vector2.Zero;
        bat.spineAnim!.Owner.LocalAngle = 0;
        bat.prefab.SetParent(BattleRoot.GetLayer(bat.layer));
        bat.RemoveOwnBuff(bat.paramData.diveBuffId);
        // She bites only while she dives: on her way back up she would hurt a hero who has stepped aside.
        foreach (BulletState bite in bat.mainSkill.fireBulletList) UnitState.BattleManager.bullets.RemoveBullet(bite);
    }

    void Dive()
    {
        bat.MoveDir = flyDir;
        // She ends on her prey's chest: behind him nobody would see who bites.
        bat.prefab.SetParent(BattleRoot.GetLayer(EBattleLayer.PlayerForward));
        float side = bat.faceSide == EFaceSide.Right ? 1 : -1;
        bat.spineAnim!.Owner.LocalAngle = MathF.Atan2(side * flyDir.Y, side * flyDir.X) * (180 / MathF.PI);
        bat.SetSpineAnim(0, "atk", true);
        bat.AddOwnBuff(null, bat.paramData.diveBuffId);
        flyTime = distance / bat.RealSpeed + Beyond;
        bat.mainSkill.OnAtkEvent();
    }
}
