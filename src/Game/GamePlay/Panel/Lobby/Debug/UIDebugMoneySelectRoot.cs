using ConfigData;

namespace GamePlay.Panel;

/// <summary>Lists things to choose from, so that nobody has to know their numbers.</summary>
public sealed class UIDebugMoneySelectRoot : UIItemBase
{
    [Child] UILoopScrollLogic<UIDebugMoneySelectItem> goMoneyScroll = null!;
    [Child] MButton btnClose = null!;

    public override void Awake() => BindClick(btnClose, () => SetActive(false));

    public void ShowMoney() =>
        Show(MoneyConfig.Keys.Select(static id => MoneyConfig.Get(id)!).Where(static row => row.ShowDebug),
            static (cell, row) => cell.Show(row.Id, row.Name!, row.Desc!, false));

    public void ShowBattleMoney() =>
        Show(BattleMoney.Keys.Select(static id => BattleMoney.Get(id)!).Where(static row => row.ShowDebug),
            static (cell, row) => cell.Show(row.ID, row.Name!, row.Desc!, true));

    void Show<TRow>(IEnumerable<TRow> rows, Action<UIDebugMoneySelectItem, TRow> fill)
    {
        TRow[] shown = [.. rows];
        SetActive(true);
        goMoneyScroll.SetLoadCellFunc((cell, index) => fill(cell, shown[index]));
        goMoneyScroll.Comp.TotalCount = shown.Length;
        goMoneyScroll.Comp.Refill();
    }
}
