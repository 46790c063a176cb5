namespace Quelto.Plimsa.Core;

/// <summary>The base of all settings records that ship with the game. <typeparamref name="T"/> is the record's own class.</summary>
public abstract class SettingsAsset<T> where T : SettingsAsset<T>
{
    /// <summary>The record, read at the first call; null, with an error in the log, when the build has none.</summary>
    public static T? Load() => SettingsLoader.Load<T>();

    public static void ClearCache() => SettingsLoader.Forget(typeof(T));
}
