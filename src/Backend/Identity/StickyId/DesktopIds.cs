using Microsoft.Win32;
using Quelto.Plimsa.Analytics;

namespace Quelto.Identity.StickyId.Android;

/// <summary>A desktop has none of a phone's ids, but the system has one for the machine.</summary>
sealed class DesktopIds : INativeIds
{
    const string LinuxFile = "/etc/machine-id", WindowsKey = @"HKEY_LOCAL_MACHINE\SOFTWARE\Microsoft\Cryptography";

    public byte[]? MediaDrmId => null;
    public string? GsfId => null;
    public string? AndroidId => null;

    /// <summary>Where the system has none it must still be this machine's alone, or strangers would share an account.</summary>
    public string DeviceId
    {
        get
        {
            try
            {
                string? id = OperatingSystem.IsWindows() ? Registry.GetValue(WindowsKey, "MachineGuid", null) as string
                    : File.Exists(LinuxFile) ? File.ReadAllText(LinuxFile).Trim() : null;
                if (!string.IsNullOrEmpty(id)) return id;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or System.Security.SecurityException) { }
            return AnalyticsUserIdHelper.GetUserId();
        }
    }
}
