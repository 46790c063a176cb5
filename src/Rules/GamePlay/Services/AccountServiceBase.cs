/*
 * Tracks whether the cloud is ready, and wipes the local state of an account, on request with its
 * save files.
 */
namespace GamePlay.Services;

/// <summary>What all accounts do alike.</summary>
public abstract class AccountServiceBase
{
    public bool IsCloudReady { get; protected set; }

    public event Action? OnCloudReady;

    public void ClearLocalGameData(bool deleteLocalSaves, string? localSaveUserId)
    {
        foreach (Type type in GameSaveManager.GetSaveDataTypes()) Preferences.Delete(type.Name);
        Preferences.SetInt(PlayerKeys.Synced, 1);
        Preferences.Save();
        IsCloudReady = false;
        GameSaveManager.Instance.ResetForAccountSwitch();
        if (deleteLocalSaves)
        {
            // Without a given id, the one in the preferences is used; if that is empty too, no
            // files are deleted.
            string userId = string.IsNullOrEmpty(localSaveUserId) ? Preferences.GetText(PlayerKeys.UserId) : localSaveUserId;
            if (userId != "") LocalSaveService.DeleteAccountLocal(userId);
            GameSaveManager.ResetProgressBaseline();
        }
        DLog.Log($"DLog 本地存档状态已清除 (deleteLocalSaves={deleteLocalSaves})");
    }

    protected void SetCloudReady()
    {
        // Set before the event, so that its listeners already find the flag true.
        IsCloudReady = true;
        OnCloudReady?.Invoke();
    }
}
