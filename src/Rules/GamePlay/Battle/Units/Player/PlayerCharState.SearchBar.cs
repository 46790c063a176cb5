using ConfigData;
using Engine.Drawing;

namespace GamePlay.Battle;

// What stands over the hero's health: the bar while he searches or waits for something, and what he is told.
public sealed partial class PlayerCharState
{
    /// <summary>The distance to the side within which a thing lies before the hero, whichever way he looks.</summary>
    const float StraightAhead = 0.6f;

    /// <summary>Seconds for which the hero keeps the gun up after a shot: the next enemy may be right there.</summary>
    const float Alert = 1;

    static readonly Vector2 OverSearchBar = new(0, 6), OverName = new(0, 0.2f);

    SceneObject? goSearchBar;
    SpriteRenderer? spriteSearchBar;
    EQuality lastSearchBarQuality;

    /// <summary>Where the hero is told something: above all his bars.</summary>
    public Vector2 HintPlace => prefab.Position + OverSearchBar + SearchBarPlace;

    /// <summary>What the bar covers that shows how far the hero is with what he does. Empty while his hands are free.</summary>
    public Vector4 SearchBarBounds => goSearchBar is { IsActive: true } bar ? SpriteRenderer.BoundsOf(bar) : default;

    /// <summary>The search bar's place: right over the hero's health, unless the bar of his vehicle is there, or an opponent's name.</summary>
    Vector2 SearchBarPlace
    {
        get
        {
            if (isInVehicle && hpBar?.goVehicleBar is { } bar) return bar.LocalPosition;
            return isMainPlayer ? Vector2.Zero : OverName + new Vector2(0, hpBar?.Lift ?? 0);
        }
    }

    public void ShowSearchBar(EQuality quality, float progress)
    {
        if (goSearchBar == null || spriteSearchBar == null) return;
        goSearchBar.SetActive(true);
        goSearchBar.LocalPosition = SearchBarPlace;
        if (curState == EUnitState.Idle && IsShown(IdleAnim) && BattleManager.data.totalTime > shotAt + Alert) BendDown();
        if (quality != lastSearchBarQuality)
        {
            lastSearchBarQuality = quality;
            ResourceManager.Instance.LoadAssetAsync<Sprite>(Quality.Get(quality)!.Bar!, sprite => spriteSearchBar.Sprite = sprite);
        }
        spriteSearchBar.FillAmount = progress;
    }

    public void HideSearchBar()
    {
        goSearchBar?.SetActive(false);
        lastSearchBarQuality = EQuality.S;
        if (IsShown(SearchAnim) || IsSteppingUp) SetSpineIdle();
    }

    /// <summary>Lets the hero turn to what he searches and put both hands in, also where he needn't stand still.</summary>
    void BendDown()
    {
        MapTriggerCheck? thing = AtHand ?? CheckTriggerType(MapTriggerType.ModTask);
        if (thing != null) TurnTo(thing.Owner.Position, StraightAhead);
        ResetBoneRotation();
        StopReload();
        SetSpineAnim(BodyTrack, SearchAnim, true);
    }

    bool IsShown(string anim) => spineAnim?.Current(BodyTrack)?.AnimationName == anim;

    void FindSearchBar()
    {
        goSearchBar = refCollector?.GetObj<SceneObject>("SearchLoading");
        spriteSearchBar = refCollector?.GetComp<SpriteRenderer>("SearchLoadingFill");
        HideSearchBar();
    }
}
