using Engine.Animation;

namespace GamePlay.Panel;

/// <summary>A chest that is locked, full or emptied.</summary>
public class UIChestBox : UIItemBase
{
    /// <summary>The names of the chest's animations, by its look, from 1, and its state.</summary>
    static readonly string[][] STATE_ANIM_NAMES = [["a2", "a3", "a1"], ["b2", "b3", "b1"], ["c2", "c3", "c1"]];

    /// <summary>How many looks there are.</summary>
    public static int Looks => STATE_ANIM_NAMES.Length;

    [Child] Animator animator = null!;

    /// <summary>Where its contents show.</summary>
    [Child("goCenter")] protected SceneObject transCenter = null!;
    [Child] MButton btnBox = null!;
    protected ERewardState state;

    public override void Awake()
    {
        BindClick(btnBox, OnClickBox);
    }

    public void SetState(int type, ERewardState state)
    {
        this.state = state;
        animator.Play(STATE_ANIM_NAMES[type - 1][(int)state]);
    }

    public virtual void OnClickBox() { }
}
