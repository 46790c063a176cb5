using System.Globalization;
using Engine.Animation;
using Engine.UI;

namespace GamePlay.Battle;

/// <summary>What rises from a hit: a number, or a word where there is none.</summary>
public sealed class HitNum : Component
{
    /// <summary>Battle seconds in which one can still read it.</summary>
    const float Readable = 0.4f;

    const float JumpSeconds = 0.12f, Jump = 0.4f;

    /// <summary>The number of characters for which room is made when a word rises in a number's place.</summary>
    const int WordLength = 6;

    public Animator animator = null!;
    public SceneObject goNormal = null!;
    public Text txtNormalNum = null!;
    public SceneObject goCrit = null!;
    public Text txtCritNum = null!;
    public SceneObject goState = null!;
    public Text txtState = null!;

    /// <summary>Grows for a moment when further hits are added.</summary>
    public SceneObject goJump = null!;

    UnitState? unit;
    int sum;
    float raisedAt, sinceJump = JumpSeconds;

    static float Now => BattleManager.Instance.data.totalTime;

    /// <summary>Lets lost hit points rise over a unit. Null when they would lie on other numbers.</summary>
    public static HitNum? Raise(UnitState unit, int lost, ResourceArgs args)
    {
        Span<char> digits = stackalloc char[11];
        HitNum? number = Raise(unit, Write(lost, digits), args);
        if (number == null) return null;
        (number.unit, number.sum, number.raisedAt) = (unit, lost, Now);
        return number;
    }

    /// <summary>Lets a word, or what the arguments say, rise over a unit. Null when it would lie on other numbers.</summary>
    public static HitNum? Raise(UnitState unit, ReadOnlySpan<char> value, ResourceArgs args)
    {
        if (unit.GetSpinePoint(Constants.BATTLE_POINT_TOP_KEY) is not { } top) return null;
        Vector2 place = top.Position + new Vector2(Dice.Looks.Float(-0.8f, 0.8f), Dice.Looks.Float(-0.2f, 0.3f));
        int length = value.IsEmpty ? WordLength : value.Length;
        if (!BattleManager.Instance.data.hitNumFan.Find(ref place, length, args.isCrit)) return null;
        if (PoolManager.Get(Constants.HIT_NUM_PREFAB, EPoolType.Battle) is not { } thing) return null;
        HitNum number = thing.Get<HitNum>()!;
        number.Show(place, value, args);
        return number;
    }

    public void Show(Vector2 pos, ReadOnlySpan<char> num, ResourceArgs args)
    {
        Owner.SetParent(BattleRoot.GetLayer(BattleRoot.BehindHero), false);
        Owner.Position = pos;
        bool isState = !args.isCrit && (args.isImmune || args.isMiss);
        animator.Play(args.isCrit ? "HitNum2" : "HitNum1");
        goCrit.SetActive(args.isCrit);
        goState.SetActive(isState);
        goNormal.SetActive(!args.isCrit && !isState);
        if (isState) Utils.SetLang(txtState, args.isImmune ? "BattleScriptImmunity" : "BattleScriptMiss");
        else (args.isCrit ? txtCritNum : txtNormalNum).SetContent(num);
    }

    /// <summary>Counts a further hit. False when the number is gone, or nearly.</summary>
    public bool Add(UnitState unit, int lost)
    {
        if (this.unit != unit || Now - raisedAt > Readable) return false;
        sum += lost;
        sinceJump = 0;
        Span<char> digits = stackalloc char[11];
        (goCrit.IsOn ? txtCritNum : txtNormalNum).SetContent(Write(sum, digits));
        return true;
    }

    protected override void OnDisabled()
    {
        unit = null;
        sinceJump = JumpSeconds;
        goJump.LocalScale = Vector2.One;
    }

    protected override void OnFrame()
    {
        if (sinceJump >= JumpSeconds) return;
        sinceJump += Time.Delta;
        float scale = 1 + Jump * MathF.Max(0, 1 - sinceJump / JumpSeconds);
        goJump.LocalScale = new(scale, scale);
    }

    static ReadOnlySpan<char> Write(int number, Span<char> digits)
    {
        number.TryFormat(digits, out int length, provider: CultureInfo.InvariantCulture);
        return digits[..length];
    }
}
