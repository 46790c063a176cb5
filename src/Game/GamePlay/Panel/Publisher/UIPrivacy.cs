using Quelto.Plimsa.Internal;

namespace GamePlay.Panel;

/// <summary>What the player agrees to. Nothing, until he has said so.</summary>
public sealed class UIPrivacy : UIPublisherPanel
{
    MButton btnAds = null!, btnAnalytics = null!;
    Action? onClosed;

    public override string PrefabPath => "Sdk/UIPrivacy";

    public override void Awake()
    {
        btnAds = MComponent.GetComp<MButton>("btnAds", () => Switch(static () => PrivacyManager.HasAdsConsent ^= true))!;
        btnAnalytics = MComponent.GetComp<MButton>("btnAnalytics", () => Switch(static () => PrivacyManager.HasAnalyticsConsent ^= true))!;
        MComponent.GetComp<MButton>("btnClose", CloseSelfPanel);
    }

    public override void OnOpen(object[] args)
    {
        base.OnOpen(args);
        onClosed = args is [Action action] ? action : null;
        Refresh();
    }

    public override void OnClose()
    {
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
