namespace GamePlay.Battle;

/// <summary>The gun shoots through ceiling and floor as well.</summary>
[Effect("MachineGunHitWithUpDown")]
public sealed class MachineGunHitWithUpDown : MachineGunBurst
{
    protected override Vector2[] Directions { get; } = [new(0, 1), new(0, -1)];
}
