using Engine;

namespace Quelto.Norvek.Services;

/// <summary>Whether the player has logged out and wants to stay so until he signs in himself.</summary>
public static class NorvekAutoAuthSuppress
{
    public const string PrefsKey = "norvek.suppress_auto_auth";

    public static bool IsSuppressed => Preferences.GetInt(PrefsKey) == 1;

    public static void SetSuppressed(bool suppressed)
    {
        if (suppressed) Preferences.SetInt(PrefsKey, 1);
        else Preferences.Delete(PrefsKey);
        Preferences.Save();
    }
}
