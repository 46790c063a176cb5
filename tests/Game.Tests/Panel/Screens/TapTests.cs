using ConfigData;
using Engine.UI.Controls;
using GamePlay.Panel;
using Structure;

namespace Game.Tests.Panel;

public sealed class TapTests
{
    const int Gem = (int)MoneyType.Gem;

    /// <summary>Some of those where he must have been asked.</summary>
    static readonly string[] Shops =
        ["store", "store, daily", "packs", "pearl shop", "lottery shop", "dice gifts", "sockets", "recast", "outfit 3", "weapon looks", "shelter room, being built", "power"];

    /// <summary>Battles begin there, or the game itself ends or becomes another one.</summary>
    static readonly Type[] Others =
        [typeof(UIMain), typeof(UIPvp), typeof(UISetting), typeof(UILanguagePanel), typeof(UILogin), typeof(UIMessageBox), typeof(UIDebugPanel)];

    /// <summary>
    /// They are real money. What costs gold or pearls today may cost gems with the next update of the tables, so here all of it does.
    /// </summary>
    [Fact]
    public void No_tap_spends_gems_unasked()
    {
        List<string> paid = [];
        HashSet<string> asked = [];
        string screen = "";
        MoneyManager.PriceAsked += Note;
        Tour.OfLobby("9:16", [LanguageType.English], sight =>
        {
            if (Array.Exists(Others, static screen => UIManager.Instance.IsForeFrontPanel(screen))) return;
            screen = sight.Screen;
            HashSet<Button> tapped = [];
            while (FindNext(sight.Panels[0], tapped) is { } button)
            {
                MoneyManager.Instance.moneys[Gem] = 1_000_000;
                button.Click();
                sight.Host.Frame();
                if (MoneyManager.Instance.GetMoneyNum(Gem) < 1_000_000) paid.Add($"{sight.Screen}: {button.Name}");
            }
            if (!UIManager.Instance.IsPanelOpen<UIMain>()) UIManager.Instance.OpenPanelSync<UIMain>(true);
            if (!UIManager.Instance.IsPanelOpen<UIBottom>()) UIManager.Instance.OpenPanelSync<UIBottom>();
        }, prepare: SellForGems);
        MoneyManager.PriceAsked -= Note;
        Assert.True(paid.Count == 0, string.Join("\n", paid.Distinct()));
        Assert.Empty(Shops.Except(asked));

        void Note(MoneyData price, string goods, Func<bool> pay) => asked.Add(screen);
    }

    static void SellForGems()
    {
        foreach (ITable table in Tables.All.Where(static table => table.RowType.GetField("CostNum") != null))
            foreach (Row row in table.Rows) table.RowType.GetField("CostId")!.SetValue(row, Gem);
        foreach (int id in StoneStore.Keys) StoneStore.Get(id)!.MoneyID = Gem;
        foreach (int id in EquipStore.Keys) EquipStore.Get(id)!.MoneyID = Gem;
        typeof(Constants).GetProperty(nameof(Constants.STONE_WASH_MONEY_TYPE))!.SetValue(null, Gem);
    }

    /// <summary>From the last one on: first come backgrounds that close the screen, and lists. What leads to another tab comes after all that this one sells.</summary>
    static Button? FindNext(SceneObject panel, HashSet<Button> tapped)
    {
        List<Button> buttons = [];
        if (panel.Exists()) panel.GetAllBelow(buttons);
        Button? next = buttons.AsEnumerable().Reverse().Where(button => !tapped.Contains(button))
            .MinBy(static button => UIPanelBase.Closes(button) || button is MButton { soundName: "ui_close" } ? 2 : button.Get<UISwitchItem>() != null ? 1 : 0);
        if (next != null) tapped.Add(next);
        return next;
    }
}
