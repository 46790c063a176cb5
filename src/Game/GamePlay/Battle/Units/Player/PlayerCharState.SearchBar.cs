/*
 * Shows progress over the hero's head. FindSearchBar must run first to fetch the objects from
 * refCollector; then ShowSearchBar fills the bar and HideSearchBar puts it away.
 */
using ConfigData;
using Engine.Drawing;

namespace GamePlay.Battle;

// The bar over his head while he searches or waits for something.
public sealed partial class PlayerCharState
{
    SceneObject? goSearchBar;
    SpriteRenderer? spriteSearchBar;
    EQuality lastSearchBarQuality;

    public void ShowSearchBar(EQuality quality, float progress)
    {
        if (goSearchBar == null || spriteSearchBar == null) return;
        goSearchBar.SetActive(true);
        // The fill changes at each call, but a sprite is requested only when the quality differs
        // from the last one.
        if (quality != lastSearchBarQuality)
        {
            lastSearchBarQuality = quality;
            // The old sprite may stay until the callback runs, while the fill below is set at
            // once.
            ResourceManager.Instance.LoadAssetAsync<Sprite>(Quality.Get(quality)!.Bar!, sprite => spriteSearchBar.Sprite = sprite);
        }
        spriteSearchBar.FillAmount = progress;
    }

    public void HideSearchBar()
    {
        goSearchBar?.SetActive(false);
        lastSearchBarQuality = EQuality.S;
    }

    void FindSearchBar()
    {
        // Without a refCollector both fields become null, and ShowSearchBar returns early.
        goSearchBar = refCollector?.GetObj<SceneObject>("SearchLoading");
        spriteSearchBar = refCollector?.GetComp<SpriteRenderer>("SearchLoadingFill");
        HideSearchBar();
    }
}
