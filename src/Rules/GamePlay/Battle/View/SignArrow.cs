using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>The arrow over a thing that a lesson speaks of. It shows where it hides nothing that has to be read.</summary>
public sealed class SignArrow : Component, ISign
{
    static readonly Vector2 Size = new(1, 0.9f);

    public SpriteRenderer picture = null!;

    public ESign Kind => ESign.Mark;
    public SceneObject Picture => Owner;
    public Vector4 Bounds => Owner.IsActive ? Place : default;

    /// <summary>The area in which the arrow hovers.</summary>
    Vector4 Place => Area.At(Owner.Position, Size);

    protected override void OnStarted() => BattleManager.Instance.data.signs.Add(this);

    protected override void OnLateFrame() => BattleManager.Instance.data.signs.Stay(this, Place);
}
