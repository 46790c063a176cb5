using ConfigData;
using Engine.Drawing;

namespace GamePlay.Battle;

// The bar over his head while he searches or waits for something.
public sealed partial class PlayerCharState
{
    /// <summary>What is nearer than this lies before him, whichever way he looks.</summary>
    const float StraightAhead = 0.05f;

    SceneObject? goSearchBar;
    SpriteRenderer? spriteSearchBar;
    EQuality lastSearchBarQuality;

    public void ShowSearchBar(EQuality quality, float progress)
    {
        if (goSearchBar == null || spriteSearchBar == null) return;
        goSearchBar.SetActive(true);
        // While he drives, the bar of his vehicle would cover it.
        goSearchBar.LocalPosition = isInVehicle && hpBar?.goVehicleBar is { } vehicleBar ? vehicleBar.LocalPosition : Vector2.Zero;
        if (IsShown(IdleAnim)) BendDown();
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

    /// <summary>He turns to what he searches and puts both hands in, also where he needn't stand still.</summary>
    void BendDown()
    {
        MapTriggerCheck? thing = AtHand ?? CheckTriggerType(MapTriggerType.ModTask);
        float side = (thing?.Owner.Position.X ?? GetPosition().X) - GetPosition().X;
        if (MathF.Abs(side) > StraightAhead) SetFaceSide(side > 0 ? EFaceSide.Right : EFaceSide.Left);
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
