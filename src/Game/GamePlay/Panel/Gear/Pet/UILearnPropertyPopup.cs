using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Explains in a bubble what a pet learns at a quality. A touch anywhere closes it.</summary>
public sealed class UILearnPropertyPopup : UIPanelBase
{
    public record struct OpenData
    {
        public PropertyUnlock propertyUnlock;

        /// <summary>The middle of the card's cell in the world.</summary>
        public Vector2 pos;

        /// <summary>How far above the cell's middle the bubble stands.</summary>
        public float targetOffsetY;
    }

    [Child] Text txt_name = null!, txt_desc = null!;
    [Child] UIPetQualityPropertyItem qualityProperty = null!;
    [Child] MButton btnMask = null!;
    [Child] UIRect root = null!, rectPopup = null!;
    [Child] SceneObject rectArrow = null!;
    Bubble bubble = null!;

    public override string PrefabPath => "Common/UILearnPropertyPopup";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake()
    {
        BindClick(btnMask, CloseSelfPanel);
        bubble = new(root, rectPopup, rectArrow);
    }

    public override void OnOpen(object[] args)
    {
        OpenData data = (OpenData)args[0];
        BattleLearn.Data card = BattleLearn.Get(data.propertyUnlock.chooseId)!;
        qualityProperty.SetData(data.propertyUnlock, true);
        txt_name.Content = Utils.GetLanguage(card.Name!);
        txt_desc.Content = string.Join('\n', Lines(data.propertyUnlock));
        bubble.Place(data.pos, data.targetOffsetY);
    }

    public override void OnClose() { }

    /// <summary>What the pet can do with it, and what the player has of it.</summary>
    static IEnumerable<string> Lines(PropertyUnlock card)
    {
        if (card.chooseId != card.ownerChooseId) yield return ExcelUtils.GetLine(BattleLearn.Get(card.chooseId)!);
        if (BattleLearn.Exist(card.ownerChooseId)) yield return Utils.FormatLanguage("PetCardHero", ExcelUtils.GetLine(BattleLearn.Get(card.ownerChooseId)!));
    }
}
