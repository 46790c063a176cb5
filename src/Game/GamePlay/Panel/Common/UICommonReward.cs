/*
 * Takes title, rewards and callback by place in OnOpen, where the base closes the panel at once.
 */
namespace GamePlay.Panel.Common;

/// <summary>Shows what the player has just been given.</summary>
public sealed class UICommonReward : UIUnbuiltPanel
{
    public static void Show(CommonRewardData rewardData, Action? closeCallback = null) => Show(Utils.GetLanguage("UICommonReward1"), rewardData, closeCallback);

    public static void Show(string title, CommonRewardData rewardData, Action? closeCallback = null) =>
        UIManager.Instance.OpenPanel<UICommonReward>(title, rewardData, closeCallback!);

    public override void OnOpen(object[] args)
    {
        // Closing comes first, so the callback runs after the panel has been told to close; a null
        // one is skipped.
        base.OnOpen(args);
        (args[2] as Action)?.Invoke();
    }
}
