using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Points at the landing place. In sight, a mark over it takes the arrow's place, and a bar the mark's while the hero calls the ship.</summary>
public sealed class UIBattleArrowExtractionItem : UIBattleArrowBaseItem
{
    [Child] SceneObject goRootInScreen = null!, goBar = null!, goLadders = null!;
    [Child("goArrowRoot")] SceneObject transArrowRoot = null!;
    [Child] UIRect goRoot = null!;
    [Child] Image imgBar = null!;
    BattleManager battle = null!;

    /// <summary>How high the mark's arrow hovers over the place when the camera isn't zoomed.</summary>
    float originY;

    public SceneObject Marker => goRootInScreen;

    public override void Awake()
    {
        transBound = RectTrans;
        transRoot = goRoot;
        originY = transArrowRoot.LocalPosition.Y;
        goBar.SetActive(false);
    }

    public override void Init()
    {
        base.Init();
        battle = BattleManager.Instance;
        // No ship comes to a match.
        transTarget = battle.battleType == EBattleType.PVE ? battle.mapObj.transExtraction : null;
        goLadders.SetActive(battle.mapObj.goTopLadderLock.Exists());
        new ScreenSign(ESign.Bar, imgBar.Owner.Parent!.Rect!).Add();
        new ScreenSign(ESign.Bar, goLadders.Rect!).Add();
        new ScreenSign(ESign.Arrow, transArrowRoot.Children[0].Rect!).Add();
    }

    public override void Update(float dt)
    {
        bool isThere = transTarget.Exists() && sceneCamera.Exists();
        bool isInScreen = isThere && IsTargetInScreen;
        bool isCalling = battle.data.extractionCall > 0;
        goRootInScreen.SetActive(isInScreen);
        transArrowRoot.SetActive(!isCalling);
        goBar.SetActive(isInScreen && isCalling);
        if (isInScreen)
        {
            transRoot.Owner.SetActive(false);
            goRootInScreen.LocalPosition = goBar.LocalPosition = InBound(transTarget!.Position);
            imgBar.FillAmount = battle.data.extractionCall;
            transArrowRoot.LocalPosition = new(0, originY / battle.cameraFollow.CurScale);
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
}
