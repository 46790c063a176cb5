using ConfigData;
using GamePlay.Panel;
using Structure;

namespace Game.Tests.Panel;

/// <summary>The pets of a player who has two, and of one who begins.</summary>
static class PetScreens
{
    const int Moth = 1, Hound = 2, Toad = 3;

    static UIManager Panels => UIManager.Instance;
    static PetManager Pets => PetManager.Instance;

    public static IEnumerable<ScreenCase> All()
    {
        yield return new("pets, the first", () =>
        {
            Pets.PetUsedDict.Clear();
            Pets.PetDataDict.Remove(Hound);
            Panels.OpenPanel<UIPet>();
        });
        yield return new("pets", () =>
        {
            Own();
            Panels.OpenPanel<UIPet>();
        });
        yield return new("pets, on each other's seats", () =>
        {
            Own();
            (Pets.PetUsedDict[0], Pets.PetUsedDict[1]) = (Pets.PetUsedDict[1], Pets.PetUsedDict[0]);
            Panels.OpenPanel<UIPet>();
        });
        yield return new("pets, summoning", () => Panels.OpenPanel<UIPet>(UIPet.SwitchType.Summon));
        yield return new("pets, a capsule opens", () =>
        {
            Own();
            Panels.OpenPanelSync<UIPet>(UIPet.SwitchType.Summon)!.PanelObj!.FindBelow("btn_one")!.Get<MButton>()!.Click();
        }, 1.35);
        foreach (int pet in (int[])[Moth, Hound, Toad]) yield return new($"pet {pet}", () => Panels.OpenPanel<UIPetDetail>(pet));
        yield return new("pet quality", () => OpenQuality(Hound));
        yield return new("pet at the top", () =>
        {
            PetData moth = Pets.PetDataDict[Moth];
            (int lv, EQuality quality) = (moth.lv, moth.quality);
            (moth.lv, moth.quality, moth.qualityLv) = (PetLevel.Keys.Max(), EQuality.Quality6, 0);
            OpenQuality(Moth);
            (moth.lv, moth.quality) = (lv, quality);
        });
        yield return new("pet card", () =>
        {
            OpenQuality(Hound);
            Panels.GetOpenPanel<UIPetDetail>()!.PanelObj!.FindBelow("quality_property")!.Children[1].FindBelow("btn_self")!.Get<MButton>()!.Click();
        });
        yield return new("pets on the hero's stage", () => Panels.OpenPanel<UIEquip>());
    }

    static void Own()
    {
        foreach (int id in (int[])[7, 8, 13]) MoneyManager.Instance.AddMoney(id, 14 - MoneyManager.Instance.GetMoneyNum(id), ItemTransactionPlacement.gm);
        Pets.PetDataDict[Moth] = new() { id = Moth, lv = 6, quality = EQuality.Quality4, qualityLv = 1 };
        Pets.PetDataDict[Hound] = new() { id = Hound, lv = 4, quality = EQuality.Quality3, qualityLv = 2 };
        Pets.PetUsedDict.Clear();
        Pets.PetUsedDict.AddRange([Moth, Hound]);
    }

    static void OpenQuality(int pet) => Panels.OpenPanelSync<UIPetDetail>(pet)!.PanelObj!.FindBelow("sw_menu")!.Get<UISwitch>()!.OnSelect(1, true);
}
