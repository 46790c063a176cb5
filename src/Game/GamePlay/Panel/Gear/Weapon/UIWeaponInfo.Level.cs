/*
 * Handles the level side of the weapon screen. A click on the button checks the price and asks
 * WeaponManager for the level; the WeaponLevelUp message then leads to RefreshLevelDesc, which
 * redraws level, price, values and milestones, scrolls to the next locked milestone and
 * celebrates. A change of money redraws only level and price through ShowLevel.
 */
using ConfigData;
using Engine.Tweens;
using Engine.UI;
using Engine.UI.Layouts;

namespace GamePlay.Panel;

// The weapon's level: what it gives, what the next one costs, and the cards on the way.
public sealed partial class UIWeaponInfo
{
    const float EffectTime = 1.95f, ScrollTime = 0.3f;

    /// <summary>Milestones that lie above the first locked one when the list has moved to it.</summary>
    const int RowsAbove = 2;

    [Child] Text txtLevel = null!, txtLevelUp = null!;
    [Child] SceneObject goLevelUpEffect = null!;
    [Child] UIRect goLevelDescScroll = null!;
    [Child("goLevelDescGroup")] VerticalLayout goLevelDescLayout = null!;
    [Child] UIItemGroupLogic<UIWeaponLevelDescItem> goLevelDescGroup = null!;
    [Child] UIItemGroupLogic<UIMoneyItem> goCostLayout = null!;
    [Child] MButton btnLevelUp = null!;
    /// <summary>
    /// Runs while the effect of a rise is showing and is null once it has ended.
    /// </summary>
    Timer? timerLevelUp;

    void FindLevelParts()
    {
        goLevelUpEffect.SetActive(false);
        BindClick(btnLevelUp, OnClickLevelUp);
    }

    void OnWeaponLevelUp(object[] args) => RefreshLevelDesc(true);

    /// <summary>
    /// Rebuilds the milestones from nothing each time. The flag adds only the celebration, so
    /// opening and a change of language pass false.
    /// </summary>
    public void RefreshLevelDesc(bool isLevelUp)
    {
        int level = weaponManager.GetWeaponLevel(weaponId);
        ShowLevel();
        goPropertyGroup.Refresh();
        goLevelDescGroup.ClearAllItem();
        // Levels without a description are left out, so a place in the list is not a level number.
        foreach (WeaponLevel.Data row in WeaponManager.GetWeaponAllLevelConfig(weaponId))
            if (!string.IsNullOrEmpty(row.Desc)) goLevelDescGroup.AddItem().SetData(row, level);
        MoveLevelDesc();
        // The level was read after the rise, so this is the row of the level just reached.
        if (isLevelUp) Celebrate(WeaponLevel.Get((weaponId, level))!);
    }

    /// <summary>Tells what the next level costs, or takes the money and rises.</summary>
    public void OnClickLevelUp()
    {
        if (weaponManager.IsWeaponMaxLevel(weaponId))
        {
            UITip.Show(Utils.GetLanguage("UICommonMaxLevel"));
            return;
        }
        List<MoneyData> price = weaponManager.GetWeaponLevelUpCost(weaponId);
        // Names the first cost that the player can't meet. Only when there is none does the weapon
        // rise, and the screen then waits for the message to redraw itself.
        if (price.Find(static cost => !MoneyManager.Instance.CheckMoney(cost.id, cost.num)) is { } missing) UITip.NoEnoughMoney(missing.id, true);
        else weaponManager.WeaponLevelUp(weaponId);
    }

    /// <summary>Shows the level, and the price of the next one. When the cloud brings another level, that is told as a change of money.</summary>
    void ShowLevel()
    {
        bool isMax = weaponManager.IsWeaponMaxLevel(weaponId);
        // At the highest level there is no next one to ask the price of, so the cost row is shown
        // empty.
        List<MoneyData> price = isMax ? [] : weaponManager.GetWeaponLevelUpCost(weaponId);
        txtLevel.Content = Utils.FormatLanguage("UIFacilityItemScript1", weaponManager.GetWeaponLevel(weaponId));
        txtLevelUp.Content = Utils.GetLanguage(isMax ? "UICommonMaxLevel" : "UIRelicsTalentInfo1");
        btnLevelUp.UpdateGray(isMax || !MoneyManager.Instance.CheckMoney(price));
        UIMoneyItem.Show(goCostLayout, price);
    }

    /// <summary>Scrolls to what comes next.</summary>
    void MoveLevelDesc()
    {
        // The rows have just been added; their places and heights must be worked out before they
        // are read below.
        Layout.Now();
        List<UIWeaponLevelDescItem> rows = goLevelDescGroup.GetAllItem();
        int next = rows.FindIndex(static row => row.IsLock);
        // With nothing locked, the place after the last row is aimed at, which leads to the end of
        // the list.
        if (next < 0) next = rows.Count;
        UIRect content = goLevelDescGroup.RectTrans!;
        float way = 0;
        // Puts the row two above the first locked one at the top: if row 5 is the first locked,
        // row 3 is used. Up to a next of 2 the list stays at its start.
        if (next > RowsAbove)
        {
            UIRect first = rows[next - RowsAbove].RectTrans;
            // Y grows downwards as a negative number and points at the row's middle, so half the
            // height is taken off to reach its top edge. A row at -350, 100 high, with a padding
            // of 10 gives 290. Content of 600 in a view of 400 can move only 200, so 200 is used;
            // content shorter than the view doesn't move.
            way = Math.Clamp(-first.AnchoredPosition.Y - first.Height / 2 - goLevelDescLayout.Padding.Y, 0, MathF.Max(0, content.Height - goLevelDescScroll.Height));
        }
        // Stops a scroll still under way, so that two tweens don't pull at the same content.
        Tween.Kill(content.Owner);
        Tween.MoveAnchored(content, new(Tween.Free, way), ScrollTime);
    }

    void Celebrate(WeaponLevel.Data row)
    {
        // Ids without a BattleLearn row are dropped first. If none are left, the level counts as
        // one without cards and only the plain sound is played.
        List<int> unlocked = Known(row.UnlockLearn1), extended = Known(row.UnlockLearn2), related = Known(row.UnlockLearn3);
        if (unlocked.Count + extended.Count + related.Count > 0)
        {
            OpenPanel<UIWeaponUnlockLearnPanel>(new UIWeaponUnlockLearnPanel.OpenData(unlocked, extended, related));
            AudioMgr.Instance.PlaySound("ui_talentShow");
        }
        else AudioMgr.Instance.PlaySound("ui_levleFac");
        // Without this, a second rise would lose its effect early: with rises at 0 and 1 seconds,
        // the first timer would hide it at 1.95 instead of 2.95.
        StopTimer(timerLevelUp);
        goLevelUpEffect.Restart();
        timerLevelUp = StartSingleTimer(EffectTime, () =>
        {
            timerLevelUp = null;
            goLevelUpEffect.SetActive(false);
        });
    }

    static List<int> Known(int[] cards) => [.. cards.Where(BattleLearn.Exist)];
}
