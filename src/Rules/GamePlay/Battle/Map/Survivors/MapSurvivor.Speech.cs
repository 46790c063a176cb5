using Engine.Animation;
using Engine.Drawing;
using Engine.UI;

namespace GamePlay.Battle;

// What a survivor says.
public sealed partial class MapSurvivor
{
    static readonly List<int> _dialogueIndexList = [];
    static int _dialogueCount = 6;

    public SceneObject goHintRoot = null!;
    public Animator animHint = null!;
    public Text txtHint = null!;
    public SpriteRenderer srHintBg = null!;
    public SceneObject transHintTail = null!;

    // In pixels: the bubble is so much larger than its text, which breaks at this width.
    public float hintBgHeightOffset;
    public float hintBgWidthOffset;
    public float hintBgWidthMax;

    /// <summary>So far the tail's middle lies inside the bubble.</summary>
    const float TailOverlap = 0.1f;

    /// <summary>So wide are the hero's bars over his head.</summary>
    const float BarsWidth = 4;

    /// <summary>He has called already, or needn't any more.</summary>
    bool hasShownDialogue;
    bool isFreeing;

    /// <summary>His call would hide how the hero is, or how far the rescue.</summary>
    bool IsCallInTheWay
    {
        get
        {
            UnitState hero = battleManager.units.GetPlayerChar()!;
            Vector2 place = Owner.Position;
            return isFreeing || UnitManager.IsOnFloor(place.Y, hero) && MathF.Abs(place.X - hero.GetPosition().X) < (srHintBg.Size!.Value.X + BarsWidth) / 2;
        }
    }

    /// <summary>A map starts: all greetings are there again.</summary>
    public static void InitDialogueList(int dialogueCount)
    {
        _dialogueCount = Math.Max(dialogueCount, 1);
        _dialogueIndexList.Clear();
        _dialogueIndexList.AddRange(Enumerable.Range(1, _dialogueCount));
    }

    /// <summary>Any greeting; none comes again before all have been heard.</summary>
    public static int GetNextDialogueIndex()
    {
        if (_dialogueIndexList.Count == 0) InitDialogueList(_dialogueCount);
        int place = Dice.Play.Int(0, _dialogueIndexList.Count), index = _dialogueIndexList[place];
        _dialogueIndexList.RemoveAt(place);
        return index;
    }

    /// <summary>Calls for help, the first time that the hero comes near.</summary>
    public void ShowDialogue()
    {
        if (hasShownDialogue) return;
        hasShownDialogue = true;
        ShowHint($"SurvivorDlg{GetNextDialogueIndex()}");
        animHint.Play("idle_loop");
        AudioMgr.Instance.PlaySound3D("survivor", transAtkPos.Position);
    }

    public void ShowHint(string languageKey)
    {
        goHintRoot.SetActive(true);
        Utils.SetLang(txtHint, languageKey);
        Vector2 size = txtHint.Measure(hintBgWidthMax);
        txtHint.Owner.Rect!.Size = size;
        Vector2 bubble = (size + new Vector2(hintBgWidthOffset, hintBgHeightOffset)) / Sprite.PixelsPerUnit;
        srHintBg.Size = bubble;
        transHintTail.LocalPosition = new(0, TailOverlap - bubble.Y / 2);
    }

    void OnDebugSay(object[] args)
    {
        goHintRoot.SetActive(true);
        txtHint.Content = "Help Me!";
        animHint.Play("idle_loop");
    }
}
