using Engine.Animation;
using Engine.UI;

namespace GamePlay.Battle;

/// <summary>What rises from a hit: a number, or a word where there is none.</summary>
public sealed class HitNum : Component
{
    public Animator animator = null!;
    public SceneObject goNormal = null!;
    public Text txtNormalNum = null!;
    public SceneObject goCrit = null!;
    public Text txtCritNum = null!;
    public SceneObject goState = null!;
    public Text txtState = null!;

    static int count;

    public void Show(Vector2 pos, string? num, ResourceArgs args)
    {
        Owner.SetParent(BattleRoot.GetLayer(EBattleLayer.HitNum), false);
        Owner.Position = pos + NextPlace();
        bool isState = !args.isCrit && (args.isImmune || args.isMiss);
        animator.Play(args.isCrit ? "HitNum2" : "HitNum1");
        goCrit.SetActive(args.isCrit);
        goState.SetActive(isState);
        goNormal.SetActive(!args.isCrit && !isState);
        if (isState) Utils.SetLang(txtState, args.isImmune ? "BattleScriptImmunity" : "BattleScriptMiss");
        else (args.isCrit ? txtCritNum : txtNormalNum).Content = num ?? "";
    }

    /// <summary>Steps of the golden ratio: numbers that follow each other closely stand side by side, and high and low in turns.</summary>
    static Vector2 NextPlace()
    {
        count = (count + 1) % 1000;
        return new(count * 0.618f % 1 * 2 - 1, count % 2 * 0.5f - 0.2f);
    }
}
