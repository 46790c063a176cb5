using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The player's id, for questions to support: he can copy it. Hidden as long as there is none.</summary>
public sealed class UIUserId : UIItemBase
{
    [Child] Text txt_uuid = null!;
    [Child] MButton btn_copy = null!;
    string? _userId;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.UserIdChanged] = OnUserIdChanged };

    /// <summary>The signed-in user, else the one whose saves are in use.</summary>
    public static string? GetAvailableUserId()
    {
        if (ServiceLocator.TryGet(out IAccountService? service) && !string.IsNullOrEmpty(service.UserId)) return service.UserId;
        return GameSaveManager.CurrentUserId is not ("" or "default") and string saved ? saved : null;
    }

    public override void Awake()
    {
        BindClick(btn_copy, OnCopyClick);
        Refresh();
    }

    public override void FocusOn() => Refresh();

    public override void Refresh()
    {
        _userId = GetAvailableUserId();
        if (_userId != null) txt_uuid.Content = _userId;
        SetActive(_userId != null);
    }

    public void OnCopyClick() => Copy(_userId);

    /// <summary>Puts an id where the player can paste it from, and tells him.</summary>
    public static void Copy(string? userId)
    {
        if (string.IsNullOrEmpty(userId)) return;
        App.Clipboard = userId;
        UITip.Show(Utils.GetLanguage("UIProfile25"));
    }

    void OnUserIdChanged(object[] args) => Refresh();
}
