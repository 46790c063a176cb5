namespace GamePlay.Panel;

// Helps for developers; they show on test maps only.
public sealed partial class UIBattlePanel
{
    /// <summary>How far the keys move up each time the controls are hidden or shown.</summary>
    const float KeyShift = 90;

    [Child] SceneObject goJoystickShow = null!, goRoot = null!;
    [Child("goDebug")] SceneObject transDebug = null!;
    [Child("debugExtractionRoot")] SceneObject transDebugExtractionRoot = null!;
    [Child] MButton btnZoomIn = null!, btnZoomOut = null!, btnDebugSurvivor = null!, btnGm = null!, btnHide = null!;

    void BindDebug()
    {
        BindClick(btnZoomIn, () => battleManager.cameraFollow.Zoom(true));
        BindClick(btnZoomOut, () => battleManager.cameraFollow.Zoom(false));
        BindClick(btnDebugSurvivor, OnClickDebugSurvivor);
        BindClick(btnGm, () => OpenPanel<UIDebugPanel>());
        BindClick(btnHide, OnClickHide);
    }

    void ShowDebug()
    {
        foreach (MButton button in (MButton[])[btnZoomIn, btnZoomOut, btnDebugSurvivor, btnGm, btnHide]) button.Owner.SetActive(battleManager.data.DebugMap);
    }

    void OnClickDebugSurvivor()
    {
        if (battleManager.data.DebugMap) MessageCenter.Broadcast(MessageConst.DEBUG_BattleSurvivorSay, MessageCenter.NoArgs);
    }

    /// <summary>Takes everything off the screen but bag, keys and landing place, for pictures.</summary>
    void OnClickHide()
    {
        if (!battleManager.data.DebugMap) return;
        bool isShown = !goRoot.IsOn;
        goRoot.SetActive(isShown);
        goJoystickShow.SetActive(isShown);
        goBag.ItemObj!.SetParent(transDebug);
        SceneObject keys = GoKey.ItemObj!;
        keys.SetParent(transDebug);
        keys.LocalPosition += new Vector2(0, KeyShift);
        goArrowRoot.Marker.SetParent(transDebugExtractionRoot);
    }
}
