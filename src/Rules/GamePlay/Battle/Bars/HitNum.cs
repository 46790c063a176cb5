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

    /// <summary>Moves the number aside, off those that other hits have just left.</summary>
    public SceneObject goFan = null!;

    public void Show(Vector2 pos, ReadOnlySpan<char> num, ResourceArgs args)
    {
        Owner.SetParent(BattleRoot.GetLayer(EBattleLayer.HitNum), false);
        Owner.Position = pos + new Vector2(Dice.Looks.Float(-0.3f, 0.3f), Dice.Looks.Float(-0.2f, 0.3f));
        goFan.LocalPosition = HitNumFan.FindStep(Owner.Position, args.isCrit);
        bool isState = !args.isCrit && (args.isImmune || args.isMiss);
        animator.Play(args.isCrit ? "HitNum2" : "HitNum1");
        goCrit.SetActive(args.isCrit);
        goState.SetActive(isState);
        goNormal.SetActive(!args.isCrit && !isState);
        if (isState) Utils.SetLang(txtState, args.isImmune ? "BattleScriptImmunity" : "BattleScriptMiss");
        else (args.isCrit ? txtCritNum : txtNormalNum).SetContent(num);
    }
}
