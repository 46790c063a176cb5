namespace Quelto.ZIF.ContextSDK
{
    /// <summary>
    /// How the library for context signals is started, from which the ad network knows what goes on around an advert. The publisher may set it for each player.
    /// </summary>
    public sealed class ZifContextSDKConfiguration
    {
        public const uint DefaultDelay = 150;

        public bool enabled = true;
        public string licenseKey = DefaultLicenseKey;

        /// <summary>In milliseconds.</summary>
        public uint delay = DefaultDelay;

        /// <summary>Comes with the settings of the build.</summary>
        public static string DefaultLicenseKey { get; internal set; } = "";
    }
}

namespace Quelto_ContextSDK
{
    /// <summary>How the library for context signals is started, under the name that the publisher's older documents use.</summary>
    public sealed class ContextSDKConfiguration
    {
        public bool enabled = true;
        public uint delay = Quelto.ZIF.ContextSDK.ZifContextSDKConfiguration.DefaultDelay;
        public string licenseKey = Quelto.ZIF.ContextSDK.ZifContextSDKConfiguration.DefaultLicenseKey;
    }
}
