using ConfigData;
using GamePlay.Panel;
using Structure;

namespace Game.Tests.Panel;

/// <summary>The hero's gear and stones, for a player who has some of each.</summary>
static class GearScreens
{
    static UIManager Panels => UIManager.Instance;
    static EquipManager Equips => EquipManager.Instance;
    static StoneManager Stones => StoneManager.Instance;

    public static void Prepare()
    {
        int level = 5;
        foreach (EEquipPart part in EquipManager.PartList) EquipManager.Instance.equipPartLvs[part] = level++;
        foreach (int id in (int[])[1105, 1404, 2205, 3305, 4604, 5403, 6503, 1303, 2102, 3602, 4202, 5502, 6602, 1107, 2306, 3106, 1305]) Stones.AddStone(new StoneData(id, id % 5 + 1));
        foreach (int id in (int[])[1203, 1304, 2403, 3502, 4105, 4303, 5206, 6101])
        {
            Stones.AddStone(new StoneData(id, 1));
            Stones.UpStone(id);
        }
        foreach (int template in (int[])[101, 103, 204, 302, 303, 303, 303, 402, 402, 501, 604]) EquipManager.Instance.AddNewEquip(EquipData.GetEquipByTemplateId(template));
        EquipManager.Instance.DressedEquip(2);
        EquipManager.Instance.DressedEquip(4);
        MoneyManager.Instance.AddMoney(100001, 2, ItemTransactionPlacement.gm);
        MoneyManager.Instance.AddMoney(100003, 1, ItemTransactionPlacement.gm);
        MoneyManager.Instance.AddMoney(MoneyType.WashStone, 24, ItemTransactionPlacement.gm);
        MessageCenter.Announce(MessageConst.EquipPartNumericalChanged, EEquipPart.All);
    }

    public static IEnumerable<ScreenCase> All()
    {
        yield return new("gear", static () => Panels.OpenPanel<UIEquip>());
        yield return new("gear, filter", static () =>
        {
            UIEquip gear = Panels.OpenPanelSync<UIEquip>()!;
            Press(gear, "btn_filter");
            // The choice may lie over the list.
            gear.PanelObj!.FindBelow("btn_filter")!.Parent!.SetActive(false);
        });
        yield return new("gear levels", static () => Panels.OpenPanel<UIEquipPartLevelUp>());
        yield return new("gear levels, highest", static () =>
        {
            Dictionary<EEquipPart, int> levels = EquipManager.Instance.equipPartLvs;
            int now = levels[EEquipPart.Helmet];
            levels[EEquipPart.Helmet] = PartLevel.Keys.Max(static id => PartLevel.Get(id)!.Lv);
            Panels.OpenPanelSync<UIEquipPartLevelUp>();
            levels[EEquipPart.Helmet] = now;
        });
        yield return new("attack", static () => Panels.OpenPanel<UIAtkUpdate>(new UIAtkUpdate.OpenData(1180, 1240)), 0.5);
        yield return new("sockets", static () => Panels.OpenPanel<UIEquipPart>(EEquipPart.Armor));
        yield return new("stone", static () => Panels.OpenPanel<UIStoneDetail>(1105));
        yield return new("stone, a weaker one is in", static () => Panels.OpenPanel<UIStoneDetail>(1305));
        yield return new("stone, a better one is in", static () => Panels.OpenPanel<UIStoneDetail>(1303));
        yield return new("stone, replace", static () =>
        {
            int[] sockets = [.. Stones.GetStone(EEquipPart.Armor)];
            (int[] full, int[] now) = ([4105, 4303, 4202, 4501, -1, -1], Stones.GetStone(EEquipPart.Armor));
            full.CopyTo(now, 0);
            Press(Panels.OpenPanelSync<UIStoneDetail>(4604)!, "btn_up");
            sockets.CopyTo(now, 0);
        });
        yield return new("stone explained", static () => Panels.OpenPanel<UIStoneInfo>(6207));
        yield return new("items", static () => Panels.OpenPanel<UIEquip>(EquipSwitch.Equip), 1.2);
        yield return new("item", static () => Panels.OpenPanel<UIEquipDetail>(Equips.GetEquipData(2)!));
        yield return new("item, at its limit", static () =>
        {
            Equips.GetEquipData(2)!.level = 5;
            Panels.OpenPanel<UIEquipDetail>(Equips.GetEquipData(2)!);
        });
        yield return new("item, taken apart", static () =>
        {
            Equips.GetEquipData(2)!.level = 5;
            Panels.OpenPanel<UIEquipLowerQuality>(Equips.GetEquipData(2)!);
        });
        yield return new("item of a slot", static () => Panels.OpenPanel<UIEquipPart>(EEquipPart.Helmet));
        yield return new("item, its sockets",
            static () => Panels.OpenPanelSync<UIEquipDetail>(Equips.GetEquipData(2)!)!.PanelObj!.FindBelow("sw_property")!.Get<UISwitch>()!.OnSelect(1, false));
        yield return new("item of a box", static () => Panels.OpenPanel<UIEquipInfo>(EquipData.GetEquipByTemplateId(104)));
        yield return new("items merge", static () => Panels.OpenPanel<UIEquipMerge>(), 1.6);
        yield return new("items merge, chosen", static () =>
        {
            SceneObject list = Panels.OpenPanelSync<UIEquipMerge>()!.PanelObj!.FindBelow("equipList")!;
            for (int i = 0; i < 2; i++) list.GetBelow<MButton>()!.Click();
        }, 1.6);
        yield return new("items merge, at last", static () => Press(Panels.OpenPanelSync<UIEquipMerge>()!, "btn_autoMerge"), 1.2);
        yield return new("items got", static () => MoneyManager.Instance.Grant(
            new() { moneyList = [new(2, 300)], equipList = [EquipData.GetEquipByTemplateId(104), EquipData.GetEquipByTemplateId(402)] }, ItemTransactionPlacement.gm));
        yield return new("merge", static () => Panels.OpenPanel<UIStoneMerge>());
        yield return new("merge rules", static () => Panels.OpenPanel<UIStoneMergeRules>());
        yield return new("recast", static () => Panels.OpenPanel<UIStoneWash>(2205));
        yield return new("recast into", static () => Panels.OpenPanel<UIStoneWashProperty>(2205));
    }

    static void Press(UIPanelBase screen, string button) => screen.PanelObj!.FindBelow(button)!.Get<MButton>()!.Click();
}
