using Engine.UI;
using Engine.UI.Layouts;

namespace GamePlay.Panel;

/// <summary>Shows in a bubble what is in a chest. A touch anywhere closes it.</summary>
public sealed class UIRewardPopup : UIPanelBase
{
    const int CONSTRAIN_COUNT = 3;

    public record struct OpenData
    {
        /// <summary>Ids by place, for those who have no <see cref="rewards"/>.</summary>
        public int[] rewardIds;

        /// <summary>Amounts by place, for those who have no <see cref="rewards"/>.</summary>
        public int[] rewardNum;
        public Int2[]? rewards;

        /// <summary>The middle of the chest in the world.</summary>
        public Vector2 pos;

        /// <summary>How far above the chest's middle the bubble stands.</summary>
        public float targetOffsetY;
    }

    [Child] UIItemGroupLogic<UICommonItem> gridLayoutGroup = null!;
    [Child("gridLayoutGroup")] GridLayout grid = null!;
    [Child] MButton btnMask = null!;
    [Child] UIRect root = null!, rectPopup = null!;
    [Child] SceneObject rectArrow = null!;
    Bubble bubble = null!;

    public override string PrefabPath => "Common/UIRewardPopup";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake()
    {
        BindClick(btnMask, CloseSelfPanel);
        bubble = new(root, rectPopup, rectArrow);
    }

    public override void OnOpen(object[] args)
    {
        OpenData data = (OpenData)args[0];
        Int2[] rewards = data.rewards ?? [.. data.rewardIds.Select((id, i) => new Int2(id, data.rewardNum[i]))];
        grid.Columns = Math.Min(rewards.Length, CONSTRAIN_COUNT);
        UICommonItem.Show(gridLayoutGroup, CommonUtils.Int2ArrayToMoneyDataList(rewards));
        bubble.Place(data.pos, data.targetOffsetY);
    }

    public override void OnClose() { }
}
