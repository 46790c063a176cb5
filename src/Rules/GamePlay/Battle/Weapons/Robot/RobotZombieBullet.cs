namespace GamePlay.Battle;

/// <summary>A robot's breath, straight ahead.</summary>
[Bullet("RobotZombieBullet")]
public sealed class RobotZombieBullet : MuzzleBullet
{
    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        SetScale(skill.Data.BulletScale);
        prefab!.LocalAngle = -90;
    }
}
