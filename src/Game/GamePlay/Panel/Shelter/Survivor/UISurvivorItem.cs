using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The photograph of a survivor. A touch takes what he has for the player, and opens his page.</summary>
public sealed class UISurvivorItem : UIItemBase
{
    /// <summary>The number of a survivor's chest: it is the small one.</summary>
    const int SurvivorBox = 1;

    [Child] SceneObject goLock = null!, goUnlock = null!, goElite1 = null!, goElite2 = null!, goSelect = null!;
    [Child] UIImageItem imgLock = null!, imgIcon = null!;
    [Child] Text txtName = null!;
    [Child] UISurvivorBox goRewardBox = null!;
    UISurvivorPanel panel = null!;
    ERewardState state;
    int survivorId;

    public override void Awake()
    {
        uiObj!.Get<MButton>()!.Clicked = OnClickItem;
    }

    public void SetData(UISurvivorPanel panel, Survivor.Data row)
    {
        (this.panel, survivorId) = (panel, row.ID);
        imgLock.SetImage(row.Icon, false);
        imgIcon.SetImage(row.Icon, false);
        goElite1.SetActive(row.Diff == EDiff.Elite);
        goElite2.SetActive(row.Diff == EDiff.Elite);
        state = (ERewardState)SurvivorManager.Instance.GetSurvivorState(row.ID);
        bool isKnown = state != ERewardState.Lock;
        goLock.SetActive(!isKnown);
        goUnlock.SetActive(isKnown);
        if (isKnown) Utils.SetLang(txtName, row.Name!);
        else ShowPlain(txtName, "???");
        goRewardBox.SetActive(state == ERewardState.CanGet);
        goRewardBox.survivorId = row.ID;
        goRewardBox.SetState(SurvivorBox, state);
    }

    public void SetSelect(int selectSurvivorId) => goSelect.SetActive(selectSurvivorId == survivorId);

    /// <summary>A text that no language changes.</summary>
    public static void ShowPlain(Text text, string content)
    {
        Utils.ClearLang(text);
        text.Content = content;
    }

    /// <summary>The claim builds the list anew, so this view may be gone after it.</summary>
    void OnClickItem()
    {
        UISurvivorPanel album = panel;
        int id = survivorId;
        if (state == ERewardState.CanGet) SurvivorManager.Instance.SurvivorClaim(id);
        album.OnSurvivorSelect(id);
    }
}
