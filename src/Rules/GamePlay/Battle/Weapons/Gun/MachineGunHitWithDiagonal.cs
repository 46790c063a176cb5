namespace GamePlay.Battle;

/// <summary>With each later shot of a magazine four more bullets leave the gun along the diagonals.</summary>
[Effect("MachineGunHitWithDiagonal")]
public sealed class MachineGunHitWithDiagonal : MachineGunBurst
{
    protected override Vector2[] Directions { get; } = [new(-1, 1), new(1, 1), new(-1, -1), new(1, -1)];
}
