using GamePlay.Services;

namespace GamePlay.Panel;

/// <summary>The gate for whatever needs a network.</summary>
public static class NetworkQuestion
{
    /// <summary>Asks for the network, and the player as long as there is none.</summary>
    /// <param name="callback">Called once: true with a network, false when the player goes on without.</param>
    public static async void CheckNetwork(Action<bool>? callback)
    {
        if (await NetworkChecker.CheckNetworkConnection())
        {
            DLog.Log("网络连接正常");
            Finish(true);
            return;
        }
        DLog.LogWarning("未检测到网络连接");
        bool retryChecking = false, isAnswered = false;
        UIMessageBox.Open(new()
        {
            title = Utils.GetLanguage("UIMessageBoxScript1"),
            content = Utils.GetLanguage("UIMessageBoxScript2"),
            btnNameList = ["btn_no", "btn_yes"],
            btnDesList = [Utils.GetLanguage("UIEdit7"), Utils.GetLanguage("UIMessageBoxScript3")],
            callback = OnButton,
        });

        // The callback may open a message box of its own, so this one goes first.
        void Finish(bool isThere)
        {
            UIManager.Instance.ClosePanel<UIMessageBox>();
            callback?.Invoke(isThere);
        }

        async void OnButton(string button)
        {
            if (button == "btn_no")
            {
                isAnswered = true;
                Finish(false);
            }
            if (button != "btn_yes" || retryChecking) return;
            retryChecking = true;
            bool isThere = await NetworkChecker.CheckNetworkConnection();
            retryChecking = false;
            if (isAnswered) return;
            if (isThere)
            {
                DLog.Log("网络连接正常");
                Finish(true);
            }
            else
            {
                DLog.Log("未检测到网络连接");
                UITip.Show(Utils.GetLanguage("UIMessageBoxScript2"), 0);
            }
        }
    }
}
