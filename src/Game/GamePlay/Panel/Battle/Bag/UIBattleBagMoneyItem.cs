using System.Globalization;
using ConfigData;
using Engine.UI;
using Engine.UI.Layouts;

namespace GamePlay.Panel;

/// <summary>Something that takes room in the bag, with what it will be worth.</summary>
public class UIBattleBagMoneyItem : UIItemBase
{
    /// <summary>The room that is kept free round a thing, so that neighbours don't touch.</summary>
    const float Gap = 4;

    [Child] UIMoneyIcon goIcon = null!;
    [Child] SceneObject goExchange = null!;
    [Child] UIImageItem imgMoney = null!;
    [Child] Text txtMoney = null!;

    [Child] public UIImageItem imgBG { get; private set; } = null!;
    [Child] MButton btnSelf = null!;
    public LayoutElement? layoutElement { get; private set; }
    public BattleMoney.Data config { get; private set; } = null!;

    public override void Awake()
    {
        SceneObject frame = imgBG.ItemObj!;
        frame.GetOrAdd<UIPointerBeginDrag>().SetBeginDrag(OnBeginDrag);
        frame.GetOrAdd<UIPointerDrag>().SetDrag(OnDrag);
        frame.GetOrAdd<UIPointerEndDrag>().SetEndDrag(OnEndDrag);
        BindClick(btnSelf, OnSelfBtnClick);
        layoutElement = uiObj!.Get<LayoutElement>();
    }

    public void SetData(int itemId, GridLayout grid)
    {
        config = BattleMoney.Get(itemId)!;
        imgBG.SetImage(Constants.BATTLE_GRID_QUALITY_BG[config.Quality], false);
        goIcon.SetIcon(config);
        bool isWorth = config.ExchangeID >= 1;
        goExchange.SetActive(isWorth);
        if (isWorth) imgMoney.SetImage(MoneyConfig.Get(config.ExchangeID)?.Icon, false);
        txtMoney.Owner.SetActive(config.Type == EBattleMoneyType.MoneyExchange);
        txtMoney.Content = config.ExchangeNum.ToString(CultureInfo.InvariantCulture);
        imgBG.RectTrans.Size = GetSizeVector2(grid, config.Width, config.Height);
    }

    public static Vector2 GetSizeVector2(GridLayout grid, int width, int height) => grid.CellSize * new Vector2(width, height) - new Vector2(Gap);

    public virtual void OnBeginDrag(Vector2 screenPos) { }
    public virtual void OnDrag(Vector2 screenPos) { }
    public virtual void OnEndDrag(Vector2 screenPos) { }

    void OnSelfBtnClick()
    {
        DLog.Log("点击 " + Utils.GetLanguage(config.Name!));
        OpenPanel<UIBattleBagMoneyInfo>(config);
    }
}
