using GamePlay.Panel;
using Structure;

namespace Game.Tests;

/// <summary>The player has taken an update at another device, and plays here without it.</summary>
public sealed class OlderContentTests : IDisposable
{
    const int New = 999;

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");

    public void Dispose() => folder.Delete(true);

    [Fact]
    public void What_the_update_has_brought_keeps_nobody_from_playing_and_isnt_lost()
    {
        GameRun.MakePlayer(folder.FullName, 5);
        using (GameRun updated = new(folder.FullName))
        {
            updated.WaitFor<UIMain>();
            ServerAccountData account = Find<ServerAccountData>();
            (account.playerLv, account.userHeadId, account.userFrameId, account.skinDressed, account.skillDressed) = (25, New, New, New, New);
            account.unlockSkinStar[New] = 0;
            account.unlockSkinStar[1] = New;
            account.weaponSkinsDic[(int)EWeaponType.MACHINE_GUN] = New;
            account.weaponUnlockSkins.Add(New);
            Find<SavePetData>().petDataDict[New] = new() { id = New, lv = 1, quality = EQuality.Quality3 };
            (Find<SavePetData>().petDataDict[1].lv, Find<SavePetData>().petDataDict[1].quality) = (New, EQuality.Quality7);
            Find<SavePetData>().petUsedDict = [New, 1];
            Find<SaveWeaponData>().levelDic[(int)EWeaponType.MACHINE_GUN] = New;
            Find<SaveEquipData>().equipPartLvs[EEquipPart.Belt] = New;
            Find<SaveEquipData>().equipDatas[7] = new() { id = 7, equipId = ConfigData.Equip.Keys.First(), level = New, tier = New, quality = EQuality.Quality6, qualityLv = 1 };
            Find<SaveEquipData>().dressedEquips[EEquipPart.Helmet] = 7;
            Find<SaveEquipData>().equipDatas[8] = new() { id = 8, equipId = New, level = 1, tier = 1, quality = EQuality.Quality2 };
            Find<SaveEquipData>().dressedEquips[EEquipPart.Belt] = 8;
            Find<SaveStoneData>().stoneDatas[New] = new(New, 2);
            Find<SaveStoneData>().dressedStonesDic[1][EEquipPart.Helmet][0] = New;
            Find<SaveStoneData>().stoneQualityPool[EQuality.Quality1] = [New];
            Find<SaveWeaponData>().modDic[New] = true;
            Find<SaveSurvivorData>().survivorClaimDic[New] = true;
            Find<SaveModTaskData>().modTaskRemainDic = new() { [New] = 5, [1] = 5 };
            Find<ServerActivityData>().combatSupplyEndTime[EFunction.Store] = long.MaxValue;
            Find<SaveRobotData>().robots[New] = new() { id = New, type = New };
            Find<SaveShelterData>().shelterLv[1] = Find<SaveShelterData>().shelterLv[New] = New;
            updated.Host.Pause(true);
        }
        using GameRun game = new(folder.FullName);
        game.WaitFor<UIMain>();
        game.Host.Run(2);
        UIManager.Instance.OpenPanelSync<UIEquip>();
        UIManager.Instance.OpenPanelSync<UIModTaskPanel>();
        game.Host.Run(1);
        UIManager.Instance.ClosePanel<UIModTaskPanel>();
        UIManager.Instance.OpenPanelSync<UIEquipMerge>();
        UIManager.Instance.OpenPanelSync<UIEquipDetail>(Find<SaveEquipData>().equipDatas[7]);
        game.Host.Run(1);
        UIManager.Instance.ClosePanel<UIEquipDetail>();
        UIManager.Instance.OpenPanelSync<UIEquipLowerQuality>(Find<SaveEquipData>().equipDatas[7]);
        UIManager.Instance.ClosePanel<UIEquipLowerQuality>();
        UIManager.Instance.ClosePanel<UIEquipMerge>();
        UIManager.Instance.ClosePanel<UIEquip>();
        UIManager.Instance.OpenPanelSync<UIPet>();
        game.Host.Run(1);
        UIManager.Instance.ClosePanel<UIPet>();
        UIManager.Instance.OpenPanelSync<UIPetDetail>(1)!.PanelObj!.FindBelow("sw_menu")!.Get<UISwitch>()!.OnSelect(1, true);
        game.Host.Run(1);
        UIManager.Instance.ClosePanel<UIPetDetail>();
        UIManager.Instance.OpenPanelSync<UISkinSelect>(1);
        game.Host.Run(1);
        UIManager.Instance.ClosePanel<UISkinSelect>();
        UIManager.Instance.OpenPanelSync<UIWeaponInfo>(new UIWeaponInfo.OpenData { weaponId = (int)EWeaponType.MACHINE_GUN, isInfo = true })!
            .PanelObj!.FindBelow("goSwitch")!.Get<UISwitch>()!.OnSelect(1, true);
        game.Host.Run(1);
        UIManager.Instance.ClosePanel<UIWeaponInfo>();
        UIManager.Instance.OpenPanelSync<UIShelter>();
        game.Host.Run(1);
        UIManager.Instance.ClosePanel<UIShelter>();
        StoneData drawn = new(StoneManager.GetStoneStorePoolByQuality(EQuality.Quality1)![0], 1);
        StoneManager.Instance.StoneExchange([drawn]);
        Assert.NotEqual(New, drawn.id);
        UIManager.Instance.GetOpenPanel<UIMain>()!.OnClickPlay(EDiff.Normal);
        game.WaitFor<UIBattlePanel>();
        game.Host.Run(2);
        Assert.Empty(game.Errors);
        (ServerAccountData kept, SavePetData pets) = (Find<ServerAccountData>(), Find<SavePetData>());
        Assert.Equal((New, New, New, New), (kept.userHeadId, kept.userFrameId, kept.skinDressed, kept.skillDressed));
        Assert.Equal(New, kept.weaponSkinsDic[(int)EWeaponType.MACHINE_GUN]);
        Assert.Equal((New, New, New), (pets.petUsedDict[0], pets.petDataDict[New].id, Find<SaveEquipData>().equipDatas[7].level));
        Assert.Equal((New, 8), (Find<SaveEquipData>().equipDatas[8].equipId, Find<SaveEquipData>().dressedEquips[EEquipPart.Belt]));
        Assert.Equal((2, New), (Find<SaveStoneData>().stoneDatas[New].count, Find<SaveStoneData>().dressedStonesDic[1][EEquipPart.Helmet][0]));
        Assert.False(ActivityManager.Instance.IsCombatSupplyBoxOpen(EFunction.Store));
        Assert.Equal(5, Find<SaveModTaskData>().modTaskRemainDic[New]);
        Assert.Equal((5, New), (ShelterManager.Instance.GetShelterLv(1), Find<SaveShelterData>().shelterLv[1]));
        Assert.Equal((15, New), (WeaponManager.Instance.GetWeaponLevel((int)EWeaponType.MACHINE_GUN), Find<SaveWeaponData>().levelDic[(int)EWeaponType.MACHINE_GUN]));
        Assert.Equal((20, New), (EquipManager.Instance.GetPartLv(EEquipPart.Belt), Find<SaveEquipData>().equipPartLvs[EEquipPart.Belt]));
        Assert.Equal((ConfigData.PetLevel.Get(30)!.Atk + ConfigData.PetQuality.Get((EQuality.Quality6, 0))!.Atk, New), (PetManager.Instance.GetPetAtk(1), pets.petDataDict[1].lv));
        Assert.Equal(EQuality.Quality7, pets.petDataDict[1].quality);
        Assert.Equal((5, New), (AccountManager.Instance.GetSkinStar(1), kept.unlockSkinStar[1]));
        EquipData best = Find<SaveEquipData>().equipDatas[7];
        Assert.Equal((EQuality.Quality6, 1, ConfigData.QualityUpgrade.Get((5, 0))), (best.quality, best.qualityLv, best.QualityUpgradeConfig));
        ShelterManager.Instance.ShelterUpgradeFinish(1);
        Assert.Equal(New + 1, Find<SaveShelterData>().shelterLv[1]);
    }

    static T Find<T>() where T : class, Quelto.Norvek.Storage.IStorageObject, new() => GameSaveManager.Instance.GetData<T>().Result;
}
