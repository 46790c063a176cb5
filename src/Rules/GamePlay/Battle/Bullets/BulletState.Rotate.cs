namespace GamePlay.Battle;

// How a bullet turns.
public partial class BulletState
{
    /// <summary>The square of the shortest way that shows where a bullet flies.</summary>
    const float Moved = 9.9999994e-11f;

    public void RefreshRotate(float dt, bool isInit)
    {
        float turn = dt * 360 * RealRotateSpeed;
        switch (Data.RotateType)
        {
            case EBulletRotate.Dir:
                Vector2 way = GetPosition() - tweenData.posLast;
                if (way.LengthSquared() >= Moved) prefab!.LocalAngle = Utils.AngleFromUp(way);
                break;
            case EBulletRotate.FaceRotate:
                bool isLeftward = GetPosition().X < tweenData.posLast.X;
                prefab!.LocalAngle = isInit ? tweenData.startAngle : prefab.LocalAngle + (isLeftward ? turn : -turn);
                break;
            case EBulletRotate.CWRotate:
                prefab!.LocalAngle = isInit ? -tweenData.startAngle : prefab.LocalAngle - turn;
                break;
            case EBulletRotate.ACWRotate:
                prefab!.LocalAngle = isInit ? tweenData.startAngle : prefab.LocalAngle + turn;
                break;
        }
    }

    /// <summary>Turns the way of a bullet to its place in the fan around a direction, and its object with it.</summary>
    protected void FanOut(Vector2 middle, int index, float angle)
    {
        tweenData.dir = Utils.RotateByZ(middle, angle + Data.IntervalAngle * (index - Data.VolleyNum * 0.5f));
        prefab!.LocalAngle = Utils.AngleFromUp(tweenData.dir);
    }
}
