using Quelto.Norvek.Services;
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Core.Packages;

namespace Quelto.Norvek;

/// <summary>Signs the device in once all other packages have started. It is only added when the settings want that.</summary>
public sealed class AutoAuthNorvekPackage : IPackage
{
    public string Name => PackageInfo.Name + ".AutoAuth";
    public string DisplayName => "Norvek Auto Auth";
    public Version Version => PackageInfo.Version;
    public int Priority => int.MaxValue;

    public void Initialize()
    {
        if (NorvekAutoAuthSuppress.IsSuppressed)
        {
            NorvekLogger.Auth.Info("Auto Auth skipped: suppressed until explicit InitializeAsync / StartAuthentificationForDevice " +
                "(LogoutAsync with suppressAutoAuthUntilExplicitLogin).");
        }
        else NorvekPackage.ApiService.InitializeAsync().Forget();
    }
}
