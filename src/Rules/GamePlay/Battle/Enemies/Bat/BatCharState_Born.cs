using Engine.Tweens;

namespace GamePlay.Battle;

/// <summary>A bat comes out of the dark, at the height at which she flies.</summary>
public sealed class BatCharState_Born : EnemyCharState_Born
{
    Tween fade;

    BatCharState Bat => (BatCharState)enemy;

    public override void OnEnter()
    {
        base.OnEnter();
        if (enemy.dead || Bat.paramData.fadeTime <= 0) return;
        enemy.SetSpineAlpha(0);
        fade = enemy.spineAnim!.DOValue(0, 1, Bat.paramData.fadeTime, enemy.SetSpineAlpha);
    }

    public override void OnUpdate(float deltaTime)
    {
        if (!fade.IsAlive) enemy.OnBornFinish();
    }

    protected override void SetPosition(Vector2 position) => base.SetPosition(position + new Vector2(0, Bat.flyHeight));
}
