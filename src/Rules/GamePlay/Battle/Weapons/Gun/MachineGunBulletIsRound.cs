namespace GamePlay.Battle;

/// <summary>The last shots of a magazine fly all around, and not where the gun aims.</summary>
[Effect("MachineGunBulletIsRound")]
public sealed class MachineGunBulletIsRound : MachineGunBurst
{
    // Boxed once: a shot makes no garbage.
    static readonly object Yes = true, No = false;

    protected override Vector2[] Directions { get; } =
    [
        new(0, 1), new(0, -1), new(-1, 0), new(1, 0), new(-1, 1.732f), new(-1.732f, 1), new(1, 1.732f), new(1.732f, 1),
        new(-1, -1.732f), new(-1.732f, -1), new(1, -1.732f), new(1.732f, -1),
    ];

    protected override void OnShot(UnitState owner, bool isBurst) => owner.SetCustomInfo(MachineGunSkill.RoundBullet, isBurst ? Yes : No);

    protected override void OnBurst(int bullets) => MessageCenter.Broadcast(MessageConst.PlayerFireMachineBullet, bullets);
}
