/*
 * Shows a hole under the elite while he is born: OnEnter finds and hides it, TryPlayBornAnim pins
 * it where he stands, and the hole's own "finish" event unpins and hides it again.
 */
namespace GamePlay.Battle;

/// <summary>The elite comes out of the ground, which breaks open and closes behind him.</summary>
public sealed class Elite2CharState_Born : EnemyCharState_Born
{
    SceneObject? mouseHole;

    public override void OnEnter()
    {
        mouseHole = enemy.refCollector?.GetObj<SceneObject>("Mousehole");
        // Hidden ahead of the base call, so that a birth animation started in there can still show
        // it.
        mouseHole?.SetActive(false);
        base.OnEnter();
    }

    protected override void TryPlayBornAnim()
    {
        PlayBornAnim("Elite2 TryPlayBornAnim");
        AudioMgr.Instance.PlaySound3D("monster_breakGround", enemy.GetPosition());
        if (mouseHole is not { } hole) return;
        hole.SetActive(true);
        FixedWorldPosition pin = hole.Get<FixedWorldPosition>()!;
        pin.StartFixed(enemy.GetPosition());
        hole.Get<AnimEventRelease>()!.SetOnEvent("finish", () =>
        {
            pin.StopFixed();
            hole.SetActive(false);
        });
    }
}
