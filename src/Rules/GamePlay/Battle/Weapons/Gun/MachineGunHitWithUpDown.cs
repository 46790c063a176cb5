namespace GamePlay.Battle;

/// <summary>With each later shot of a magazine two more bullets leave the gun, straight up and straight down.</summary>
[Effect("MachineGunHitWithUpDown")]
public sealed class MachineGunHitWithUpDown : MachineGunBurst
{
    protected override Vector2[] Directions { get; } = [new(0, 1), new(0, -1)];
}
