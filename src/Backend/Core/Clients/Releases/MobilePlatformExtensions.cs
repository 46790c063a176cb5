using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek;

public static class MobilePlatformExtensions
{
    public static AppPlatform ToRuntimePlatform(this MobilePlatform mobilePlatform) => mobilePlatform switch
    {
        MobilePlatform.Android => AppPlatform.Android,
        MobilePlatform.Ios => AppPlatform.IOS,
        _ => throw new ArgumentOutOfRangeException(nameof(mobilePlatform)),
    };

    /// <summary>The backend knows phones only.</summary>
    public static MobilePlatform FromRuntimePlatform(AppPlatform runtimePlatform) => runtimePlatform switch
    {
        AppPlatform.Android => MobilePlatform.Android,
        AppPlatform.IOS => MobilePlatform.Ios,
        _ => throw new ArgumentOutOfRangeException(nameof(runtimePlatform)),
    };
}
