using Engine.UI;
using Engine.UI.Layouts;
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
    ScreenSign ladders = null!;

    /// <summary>How high the mark's arrow hovers over the place when the camera isn't zoomed.</summary>
    float originY;

    /// <summary>Where the words about the ladders belong, over the bar.</summary>
    Vector2 overBar;

    public SceneObject Marker => goRootInScreen;

    public override void Awake()
    {
        transBound = RectTrans;
        transRoot = goRoot;
        originY = transArrowRoot.LocalPosition.Y;
        overBar = goLadders.LocalPosition;
        ladders = new(ESign.Hint, goLadders.Rect!);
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
        ladders.Add();
        new ScreenSign(ESign.Arrow, transArrowRoot.Children[0].Rect!).Add();
    }

    public override void Update(float dt)
    {
        bool isThere = transTarget.Exists() && sceneCamera.Exists();
        bool isInScreen = isThere && IsTargetInScreen;
        bool isCalling = battle.data.extractionCall > 0;
        goRootInScreen.SetActive(isInScreen);
        transArrowRoot.SetActive(!isCalling);
        if (goBar.IsOn != (isInScreen && isCalling))
        {
            goBar.SetActive(!goBar.IsOn);
            // How much room the words take is known only now.
            Layout.Now();
        }
        if (isInScreen)
        {
            transRoot.Owner.SetActive(false);
            goRootInScreen.LocalPosition = goBar.LocalPosition = InBound(transTarget!.Position);
            imgBar.FillAmount = battle.data.extractionCall;
            if (goLadders.IsActive) MoveLadders();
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

    /// <summary>In a wide window a boss's bar may be right over that of the ship: the words about the ladders go to its side.</summary>
    void MoveLadders()
    {
        float half = goLadders.Rect!.Size.X / 2, middle = goBar.LocalPosition.X;
        goLadders.LocalPosition =
            ladders.Move(goBar, overBar, overBar with { X = transBound.Min.X + half - middle }, overBar with { X = transBound.Max.X - half - middle });
    }
}
