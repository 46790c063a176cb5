using ConfigData;
using Engine.Animation;
using Engine.Drawing;
using Engine.Tweens;
using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>An enemy falls, burns away and is gone. Goes on while the battle is paused.</summary>
public sealed class EnemyCharState_Die : IStateNode
{
    internal const string BossFallPath = "Assets/Bundles/Prefabs/Battle/Effect/BossFall.prefab";

    const float FadeDelay = 0.5f;

    /// <summary>Seconds that a fallen boss or elite lies there.</summary>
    const float Lying = 3;

    /// <summary>Seconds that any other dead enemy lies there: in a crowd nobody should look for the living among the dead.</summary>
    const float PlainLying = 0.1f;

    /// <summary>Seconds that a dying flyer still holds himself in the air.</summary>
    const float Shudder = 0.5f;

    const float ElitePitch = 0.7f;

    EnemyCharState enemy = null!;
    Timer? timerFade1, timerFade2;
    Material? matOrigin;
    Tween fade, drop;
    bool isFading;

    public void OnCreate(StateMachine machine) => enemy = (EnemyCharState)machine.Owner!;

    public void OnEnter()
    {
        ShowDieBlood(enemy);
        AudioMgr.Instance.PlaySound3D(enemy.isBoss ? "die_boss" : "die_cap", enemy.GetPosition(), enemy.isElite ? ElitePitch : 1);
        CharacterDie.Data? row = RowOf(enemy);
        if (row is not { HasAnim: true })
        {
            ShowDieEffect(row?.Prefab, enemy);
            enemy.OnRelease();
            return;
        }
        enemy.SetSpineAnim(0, "die", false);
        if (!enemy.IsOnFloor()) drop = enemy.Drop(enemy.prefab).Delay(enemy.CanClimb ? 0 : Shudder);
        // Where all goes faster, the fallen lie there no longer.
        float speed = UnitState.BattleManager.data.Speed, delay = FadeDelay / speed;
        float seconds = (enemy.GetSpineAnimLength("die") + (enemy.isBoss || enemy.isElite ? Lying : PlainLying)) / speed;
        timerFade1 = TimerMgr.Instance.AddSingleTimer(delay, () => Fade(seconds - delay - 0.1f));
        timerFade2 = TimerMgr.Instance.AddSingleTimer(seconds, () =>
        {
            timerFade2 = null;
            ShowDieEffect(row.Prefab, enemy);
            enemy.OnRelease();
        });
    }

    public void OnExit()
    {
        timerFade1?.Destroy();
        timerFade2?.Destroy();
        timerFade1 = timerFade2 = null;
        fade.Kill();
        drop.Kill();
        if (isFading) enemy.spineAnim!.Material = matOrigin;
        isFading = false;
    }

    /// <summary>Leaves a stain on the floor below.</summary>
    public static void ShowDieBlood(EnemyCharState enemy)
    {
        if (!MapObj.FindGround(enemy.GetPosition(), out Vector2 ground)) return;
        if (PoolManager.Get(Constants.ENEMY_DIE_BLOOD_PREFAB, EPoolType.Battle) is not { } blood) return;
        blood.SetParent(BattleRoot.GetLayer(EBattleLayer.PlayerBehind), false);
        blood.ResetPlace();
        blood.LocalPosition = ground + new Vector2(Dice.Looks.Float(-0.5f, 0.5f), 0);
    }

    public static void ShowDieEffect(EnemyCharState enemy) => ShowDieEffect(RowOf(enemy)?.Prefab, enemy);

    /// <summary>
    /// Bursts over all enemies where a boss falls: he sinks down behind them, and nobody would see it in a crowd. At his face, as the hero's car may stand
    /// before the rest of him.
    /// </summary>
    public static void ShowBossFall(EnemyCharState boss) =>
        ShowEffect(BossFallPath, BattleRoot.BehindHero, new((boss.Face.X + boss.Face.Z) / 2, (boss.Face.Y + boss.Face.W) / 2));

    static CharacterDie.Data? RowOf(EnemyCharState enemy) => CharacterDie.Exist(enemy.characterData.DieId) ? CharacterDie.Get(enemy.characterData.DieId) : null;

    static void ShowDieEffect(string? path, EnemyCharState enemy) => ShowEffect(path, enemy.layer, enemy.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY));

    static void ShowEffect(string? path, EBattleLayer layer, Vector2 place)
    {
        if (string.IsNullOrEmpty(path) || PoolManager.Get(path, EPoolType.Battle) is not { } effect) return;
        effect.SetParent(BattleRoot.GetLayer(layer));
        effect.Position = place;
    }

    void Fade(float seconds)
    {
        timerFade1 = null;
        if (EnemyCharState.matDie is not { } burning || enemy.spineAnim is not { } body) return;
        isFading = true;
        matOrigin = body.Material;
        Material own = burning.Clone();
        own.SetFloat("_Fade", 1);
        body.Material = own;
        // At an even pace: else he would be gone long before the cloud comes in which he goes.
        fade = body.DOValue(1, 0, seconds, value => own.SetFloat("_Fade", value)).Ease(Ease.Linear);
    }
}
