namespace GamePlay.Battle;

// The ways on which bullets fly.
public sealed partial class BulletManager
{
    static readonly Dictionary<EBulletPath, BulletTween> tweenDict = new()
    {
        [EBulletPath.Line] = LineTween,
        [EBulletPath.Throw] = BezierTween,
        [EBulletPath.ScreenLine] = ScreenLineTween,
        [EBulletPath.Stay] = StayTween,
        [EBulletPath.Homing] = HomingTween,
        [EBulletPath.Follow] = FollowTween,
    };

    static void LineTween(float time, float dt, BulletState bullet, UnitState? target) =>
        bullet.SetPosition(bullet.GetPosition() + bullet.tweenData.dir * (bullet.RealSpeed * dt));

    /// <summary>Past its end the arc goes on as it was.</summary>
    static void BezierTween(float time, float dt, BulletState bullet, UnitState? target)
    {
        BulletTweenData way = bullet.tweenData;
        bullet.SetPosition(Utils.Bezier2(way.posStart, way.posControl, way.posEnd, time / bullet.fullDuration));
    }

    static void StayTween(float time, float dt, BulletState bullet, UnitState? target) { }

    static void FollowTween(float time, float dt, BulletState bullet, UnitState? target) => bullet.SetPosition(bullet.caster.PointAt(bullet.tweenData.followPoint));

    /// <summary>The nearer it is, the sharper it turns. Without a living target it halts.</summary>
    static void HomingTween(float time, float dt, BulletState bullet, UnitState? target)
    {
        if (target == null || target.dead) return;
        BulletTweenData way = bullet.tweenData;
        Vector2 aim = target.PointAt(Constants.BATTLE_POINT_AIM_KEY), from = bullet.GetPosition();
        float turn = (Utils.AngleFromUp(Utils.Direction(aim - from)) - way.curAngle) % 360;
        if (turn > 180) turn -= 360;
        else if (turn <= -180) turn += 360;
        float most = way.curRotateSpeed * bullet.RealSpeed / HomingBullet.CalmSpeed * dt;
        way.curAngle += Math.Clamp(turn, -most, most);
        way.dir = Utils.RotateByZ(Vector2.UnitY, way.curAngle);
        bullet.SetPosition(from + way.dir * (bullet.RealSpeed * dt));
        way.curRotateSpeed = MathF.Max(way.curRotateSpeed, HomingBullet.TurnAt(Vector2.Distance(from, aim)));
    }

    /// <summary>Straight over the screen; its edges throw the bullet back, never quite the same way.</summary>
    static void ScreenLineTween(float time, float dt, BulletState bullet, UnitState? target)
    {
        BulletTweenData way = bullet.tweenData;
        float step = bullet.RealSpeed * dt / UIRoot.WorldScale;
        Vector2 place = way.screenCur + way.dir * step, inside = Vector2.Clamp(place, Vector2.Zero, Screen.Size);
        bool isSide = place.X <= 0 || place.X >= Screen.Width, isEnd = place.Y <= 0 || place.Y >= Screen.Height;
        if (isSide) way.dir.X = -way.dir.X;
        if (isEnd) way.dir.Y = -way.dir.Y;
        if (isSide) way.dir.Y += Nudge();
        if (isEnd) way.dir.X += Nudge();
        way.screenLast = way.screenCur;
        way.screenCur = isSide || isEnd ? inside + way.dir * step : place;
        bullet.SetPosition(CameraFollow2D.ViewToWorld(way.screenCur / Screen.Size));

        static float Nudge()
        {
            float nudge = Dice.Play.Float(0.01f, 0.03f);
            return CommonUtils.CheckRatio(0.5f) ? nudge : -nudge;
        }
    }
}
