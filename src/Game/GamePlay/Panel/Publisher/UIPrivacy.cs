/*
 * Lets the player switch consent to adverts and analytics on and off. Each click changes
 * PrivacyManager at once and redraws both buttons, so closing has nothing left to save.
 */
using Quelto.Plimsa.Internal;

namespace GamePlay.Panel;

/// <summary>What the player agrees to. Nothing, until he has said so.</summary>
public sealed class UIPrivacy : UIPublisherPanel
{
    [Child] MButton btnClose = null!, btnAds = null!, btnAnalytics = null!;
    Action? onClosed;

    public override string PrefabPath => "Sdk/UIPrivacy";

    public override void Awake()
    {
        // XOR with true flips the flag.
        BindClick(btnAds, () => Switch(static () => PrivacyManager.HasAdsConsent ^= true));
        BindClick(btnAnalytics, () => Switch(static () => PrivacyManager.HasAnalyticsConsent ^= true));
        BindClick(btnClose, CloseSelfPanel);
    }

    public override void OnOpen(object[] args)
    {
        base.OnOpen(args);
        // A null callback doesn't match the Action pattern either, so onClosed stays null and
        // closing calls nothing.
        onClosed = args is [Action action] ? action : null;
        Refresh();
    }

    public override void OnClose()
    {
        // Completes Answered with false before the callback runs, as this window never gives an
        // answer itself.
        base.OnClose();
        onClosed?.Invoke();
    }

    void Switch(Action change)
    {
        change();
        Refresh();
        AudioMgr.Instance.PlaySound("ui_switch");
    }

    void Refresh()
    {
        DeviceSwitches.Show(btnAds, PrivacyManager.HasAdsConsent);
        DeviceSwitches.Show(btnAnalytics, PrivacyManager.HasAnalyticsConsent);
    }
}
