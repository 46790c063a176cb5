namespace GamePlay.Battle;

/// <summary>The gun shoots crosswise as well.</summary>
[Effect("MachineGunHitWithDiagonal")]
public sealed class MachineGunHitWithDiagonal : MachineGunBurst
{
    protected override Vector2[] Directions { get; } = [new(-1, 1), new(1, 1), new(-1, -1), new(1, -1)];
}
