using System.Text.RegularExpressions;
using Engine.UI;
using Engine.UI.Controls;
using Structure;

namespace Game.Tests.Panel;

/// <summary>Support changes what a player has while he looks at it.</summary>
public sealed partial class GiftTests
{
    /// <summary>Names of screens begin like this for which the tour changes the player, too.</summary>
    static readonly string[] Staged = ["lobby, locked", "missions", "gear levels, highest", "items merge, at last", "gifts, bought", "dice board, on the way", "match, opponents"];

    /// <summary>Or he would pay another price than the one he reads, or for what he has.</summary>
    [Fact]
    public void Every_open_window_shows_what_support_has_given()
    {
        List<string> late = [];
        Tour.OfLobby("9:16", [LanguageType.English], sight =>
        {
            if (Array.Exists(Staged, start => sight.Screen.StartsWith(start, StringComparison.Ordinal))) return;
            HashSet<string> old = Read(sight.Panels);
            Give(1);
            sight.Host.Run(3, 0.05f);
            old.IntersectWith(Read(sight.Panels));
            string name = sight.Panels[0].Name;
            List<SceneObject> again = sight.Again();
            // Some windows have nothing to tell a second time.
            if (again[0].Name == name) late.AddRange(old.Except(Read(again)).Select(part => $"{sight.Screen}: {part}"));
            Give(-1);
        });
        Assert.True(late.Count == 0, string.Join("\n", late));
    }

    static void Give(int by)
    {
        GameSaveManager saves = GameSaveManager.Instance;
        SaveEquipData gear = saves.GetData<SaveEquipData>().Result;
        foreach (EEquipPart part in gear.equipPartLvs.Keys) gear.equipPartLvs[part] += by;
        foreach (EquipData piece in gear.equipDatas.Values) piece.level += by;
        SaveWeaponData weapons = saves.GetData<SaveWeaponData>().Result;
        foreach (int weapon in ConfigData.Weapon.Keys) weapons.levelDic[weapon] = Math.Max(1, weapons.levelDic.GetValueOrDefault(weapon, 1) + by);
        SaveShelterData shelter = saves.GetData<SaveShelterData>().Result;
        foreach (int room in shelter.shelterLv.Keys) shelter.shelterLv[room] += by;
        foreach (PetData pet in saves.GetData<SavePetData>().Result.petDataDict.Values) pet.lv += by;
        ServerAccountData account = saves.GetData<ServerAccountData>().Result;
        foreach (int outfit in account.unlockSkinStar.Keys) account.unlockSkinStar[outfit] += by;
        account.playerLv += by;
        SaveMoneyData money = saves.GetData<SaveMoneyData>().Result;
        foreach (int kind in money.moneys.Keys) money.moneys[kind] += by * 1000;
        foreach (StoneData stone in saves.GetData<SaveStoneData>().Result.stoneDatas.Values) stone.count += by;
        StoneManager.Instance.GetStone(EEquipPart.Belt)[3] = by > 0 ? 2205 : 0;
        account.skinDressed = by > 0 ? 2 : 1;
        SavePurchaseData bought = saves.GetData<SavePurchaseData>().Result;
        foreach (EPrivilegeCardType card in (EPrivilegeCardType[])[EPrivilegeCardType.LifeTime, EPrivilegeCardType.AvoidAd, EPrivilegeCardType.StarterPack])
        {
            if (by > 0) bought.cards[card] = new() { id = (int)card, endTime = -1 };
            else bought.cards.Remove(card);
        }
        SaveStoreData store = saves.GetData<SaveStoreData>().Result;
        bought.passOpened = [.. Given(ConfigData.Pass.Keys)];
        bought.gift3D = Given(ConfigData.Gift3D.Keys).ToDictionary(static gift => gift, static _ => 0);
        bought.gift3DStatus = Given(ConfigData.Gift3D.Keys).ToDictionary(static gift => gift, static _ => 1);
        store.chapterPack = [.. Given(ConfigData.ChapterPack.Keys)];
        store.activityGiftData = Given(ConfigData.ActivityGift.Keys).ToDictionary(static gift => gift, static gift => ConfigData.ActivityGift.Get(gift)!.LimitCount);
        MessageCenter.Broadcast(MessageConst.CloudDataMerged, MessageCenter.NoArgs);

        IEnumerable<int> Given(IEnumerable<int> all) => by > 0 ? all : [];
    }

    static HashSet<string> Read(List<SceneObject> panels)
    {
        HashSet<string> found = [];
        foreach (SceneObject panel in panels.Where(static panel => panel.Exists() && panel.IsActive)) Look(panel);
        return found;

        void Look(SceneObject thing)
        {
            if (!thing.IsActive) return;
            if (thing.Get<Text>() is { } text) found.Add($"{thing.Name} {Times.Replace(text.Content, "0")}");
            if (thing.Get<Image>() is { Sprite: { } sprite }) found.Add($"{thing.Name} {sprite.Name}");
            if (thing.Get<Button>() != null) found.Add(thing.Name);
            foreach (SceneObject child in thing.Children) Look(child);
        }
    }

    [GeneratedRegex(@"\d+:\d+(:\d+)?|\d+ ?(s|min|m|h|d)\b")]
    static partial Regex Times { get; }
}
