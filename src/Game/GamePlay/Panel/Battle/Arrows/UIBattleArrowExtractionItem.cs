using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Points at the landing place. In sight, a mark over it takes the arrow's place, with a bar while the hero calls the ship.</summary>
public sealed class UIBattleArrowExtractionItem : UIBattleArrowBaseItem
{
    [Child] SceneObject goRootInScreen = null!, goBar = null!;
    [Child("goArrowRoot")] SceneObject transArrowRoot = null!;
    [Child] Image imgBar = null!;
    CameraFollow2D cameraFollow = null!;

    /// <summary>How high the mark's arrow hovers over the place when the camera isn't zoomed.</summary>
    float originY;
    bool showBar;

    public SceneObject Marker => goRootInScreen;

    public override void Awake()
    {
        transBound = RectTrans;
        transRoot = MComponent.GetObj<SceneObject>("goRoot")!.Rect!;
        originY = transArrowRoot.LocalPosition.Y;
        goBar.SetActive(false);
    }

    public override void Init()
    {
        base.Init();
        BattleManager battle = BattleManager.Instance;
        transTarget = battle.mapObj.transExtraction;
        cameraFollow = battle.cameraFollow;
        transArrow.Owner.SetActive(battle.battleType == EBattleType.PVE);
    }

    public override void Update(float dt)
    {
        bool isThere = transTarget.Exists() && sceneCamera.Exists();
        bool isInScreen = isThere && IsTargetInScreen;
        goRootInScreen.SetActive(isInScreen);
        if (isInScreen)
        {
            transRoot.Owner.SetActive(false);
            RefreshTargetPos();
            transArrowRoot.LocalPosition = new(0, originY / cameraFollow.CurScale);
        }
        else if (isThere)
        {
            UpdateShow();
        }
        else
        {
            transRoot.Owner.SetActive(false);
        }
    }

    public void ShowExtractionBar(float progress)
    {
        showBar = true;
        goBar.SetActive(true);
        imgBar.FillAmount = progress;
        RefreshTargetPos();
    }

    public void HideExtractionBar()
    {
        showBar = false;
        goBar.SetActive(false);
    }

    void RefreshTargetPos()
    {
        if (!transTarget.Exists()) return;
        Vector2 place = InBound(transTarget.Position);
        goRootInScreen.LocalPosition = place;
        if (showBar) goBar.LocalPosition = place;
    }
}
