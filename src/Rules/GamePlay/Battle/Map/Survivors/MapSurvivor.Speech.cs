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

    /// <summary>The distance from the bubble's edge to the tail's middle, which lies inside.</summary>
    const float TailOverlap = 0.1f;

    /// <summary>The least distance of the bubble from the window's sides.</summary>
    const float SideMargin = 0.2f;

    /// <summary>The least distance of the tail's middle from the bubble's sides: no tail can hang on a round corner.</summary>
    const float TailMargin = 0.7f;

    /// <summary>The survivor has called already, or needn't any more.</summary>
    bool hasShownDialogue;

    /// <summary>The survivor has something to say, and says it where his words hide nothing.</summary>
    bool isSpeaking;
    bool isFreeing;

    public ESign Kind => ESign.Speech;
    public SceneObject Picture => goHintRoot;
    public Vector4 Bounds => goHintRoot.IsActive ? SpriteRenderer.BoundsOf(goHintRoot) : default;

    /// <summary>What the survivor's words cover, with the bubble's tail.</summary>
    Vector4 Bubble
    {
        get
        {
            Vector2 middle = goHintRoot.Position, tail = transHintTail.Get<SpriteRenderer>()!.Sprite!.Size / Sprite.PixelsPerUnit;
            return Area.Around(Area.At(middle, srHintBg.Size!.Value), Area.At(middle + transHintTail.LocalPosition - new Vector2(0, tail.Y / 2), tail));
        }
    }

    /// <summary>Begins a map, with all greetings there again.</summary>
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
        isSpeaking = true;
        goHintRoot.SetActive(true);
        Utils.SetLang(txtHint, languageKey);
        Vector2 size = txtHint.Measure(hintBgWidthMax);
        txtHint.Owner.Rect!.Size = size;
        Vector2 bubble = (size + new Vector2(hintBgWidthOffset, hintBgHeightOffset)) / Sprite.PixelsPerUnit;
        srHintBg.Size = bubble;
        transHintTail.LocalPosition = new(0, TailOverlap - bubble.Y / 2);
    }

    /// <summary>The camera goes on while the battle is paused, and his words with it.</summary>
    protected override void OnLateFrame() => Speak();

    /// <summary>Lets the survivor call, unless he is just being freed.</summary>
    void Speak()
    {
        if (!isSpeaking) return;
        goHintRoot.SetActive(!isFreeing);
        if (isFreeing) return;
        StayInPicture();
        battleManager.data.signs.Stay(this, Bubble);
    }

    /// <summary>Moves the bubble aside until it can be read whole, as far as its tail still points at the survivor.</summary>
    void StayInPicture()
    {
        float half = srHintBg.Size!.Value.X / 2, most = MathF.Max(half - TailMargin, 0);
        float side = MathF.Max(CameraFollow2D.PictureHalfWidth - SideMargin - half, 0);
        float off = battleManager.cameraFollow.Owner.Position.X - Owner.Position.X;
        float aside = Math.Clamp(Math.Clamp(0, off - side, off + side), -most, most);
        goHintRoot.LocalPosition = new(aside, goHintRoot.LocalPosition.Y);
        transHintTail.LocalPosition = new(-aside, transHintTail.LocalPosition.Y);
    }

    void EndSpeech()
    {
        isSpeaking = false;
        goHintRoot.SetActive(false);
    }

    void OnDebugSay(object[] args)
    {
        goHintRoot.SetActive(true);
        txtHint.Content = "Help Me!";
        animHint.Play("idle_loop");
    }
}
