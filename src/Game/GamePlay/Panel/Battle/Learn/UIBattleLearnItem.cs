/*
 * Fills one learn card and staggers its entrance. SetData writes the texts and icon, hides the
 * card, then starts two timers: Appear shows it at its turn, and the other unlocks the button once
 * the whole row is in. A tap locks the button again and hands the card's index to the callback
 * given to SetData. Awake must have run first, because it finds the button and animator and
 * records the text size that ShowText starts from.
 */
using System.Globalization;
using ConfigData;
using Engine.Animation;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>One card. It can be chosen once all cards have come.</summary>
public sealed class UIBattleLearnItem : UIItemBase
{
    const float RUN_ANIM_INTERVAL = 0.15f;

    Animator animator = null!;
    [Child] SceneObject goRoot = null!;
    [Child] UIImageItem imgIcon = null!;
    [Child] Text txtName = null!, txtValue = null!, txtDesc = null!, txtKey = null!;
    MButton btnItem = null!;
    [Child] AnimationClip animRun = null!;
    Action<int>? onClick;
    int index;
    float descSize;

    public EQuality Quality { get; private set; }

    public override void Awake()
    {
        animator = uiObj!.Get<Animator>()!;
        btnItem = uiObj.Get<MButton>()!;
        btnItem.Clicked = OnClickItem;
        descSize = txtDesc.Size;
    }

    /// <summary>A new weapon shows in the look that the player has given it.</summary>
    public void SetData(BattleLearn.Data row, int index, int cardCount, Action<int>? onClick)
    {
        (this.index, this.onClick, Quality) = (index, onClick, row.Quality);
        txtKey.Content = (index + 1).ToString(CultureInfo.InvariantCulture);
        ShowText(row);
        imgIcon.SetImage(row.LearnType == EBattleLearnType.Learn ? WeaponManager.GetWeaponIcon(row.GroupType) : row.Icon, false);
        btnItem.Interactable = false;
        goRoot.SetActive(false);
        StartSingleTimer(index * RUN_ANIM_INTERVAL, Appear);
        // Each card waits for the last one, not for itself: with three cards they start at 0, 0.15
        // and 0.3 seconds, and all unlock at 0.3 plus the clip's length.
        StartSingleTimer((cardCount - 1) * RUN_ANIM_INTERVAL + animRun.Length, () => btnItem.Interactable = true);
    }

    public bool PressByKey() => btnItem.PressByKey();

    public void PlayAnim(string state)
    {
        btnItem.Interactable = false;
        animator.Play(state);
    }

    /// <summary>A text that begins with its number, in a line of its own, shows that large.</summary>
    void ShowText(BattleLearn.Data row)
    {
        // A row without a name of its own takes that of its weapon.
        txtName.Content = Utils.GetLanguage(row.Name ?? Weapon.Get(row.GroupType)?.Name ?? "");
        string text = ExcelUtils.GetDesc(row), value = ExcelUtils.Translated(row.DescArgs).FirstOrDefault("");
        // With the value "30" and the text "30\nDamage", the 30 goes to the large text and the
        // description starts after three characters, at "Damage".
        bool hasValue = value != "" && text.StartsWith($"{value}\n", StringComparison.Ordinal);
        txtValue.Owner.SetActive(hasValue);
        txtValue.Content = value;
        txtDesc.Content = hasValue ? text[(value.Length + 1)..] : text;
        UIRect room = txtDesc.Owner.Parent!.Rect!;
        float height = room.Size.Y - (hasValue ? txtValue.Measure().Y : 0);
        // Starts again from the size found in Awake, or a card filled twice would keep the smaller
        // size of its earlier text. Shrinking ends at MinSize even if the text is still too high.
        txtDesc.Size = descSize;
        while (txtDesc.Size > txtDesc.MinSize && txtDesc.Measure(room.Size.X).Y > height) txtDesc.Size--;
    }

    void Appear()
    {
        AudioMgr.Instance.PlaySound("ui_carddown");
        goRoot.SetActive(true);
        animator.Play("run");
    }

    void OnClickItem()
    {
        btnItem.Interactable = false;
        onClick?.Invoke(index);
    }
}
