using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

// The next level and the next step of quality.
public sealed partial class UIPetDetail
{
    [Child] Text txt_lvOld = null!, txt_lvNew = null!;
    [Child] UIPetStatus status_lv = null!, status_quality = null!;
    [Child] UIQualityItem quality_old = null!, quality_new = null!;
    [Child] UIItemGroupLogic<UIPetQualityPropertyItem> quality_property = null!;
    [Child] UIPetQualityPropertyItem UIPropertyItem = null!;
    [Child] SceneObject go_talent = null!;

    void ShowLevel()
    {
        int level = petData.lv;
        bool isMax = petData.IsMaxLevel();
        txt_lvOld.Content = Utils.FormatLanguage("UIFacilityItemScript1", level);
        txt_lvNew.Content = isMax ? Utils.GetLanguage("UIFacilityItemScript2") : Utils.FormatLanguage("UIFacilityItemScript1", level + 1);
        status_lv.ShowNew(!isMax);
        AddRow(group_changeProperty, "UIPet3", $"{petData.GetAtk()}",
            isMax ? "" : $"{petData.GetAtk() + PetLevel.Get(level + 1)!.Atk - PetLevel.Get(level)!.Atk}");
        UIMoneyItem.Show(group_cost, isMax ? [] : petData.GetLvUpMoney());
    }

    void ShowQuality()
    {
        PetQuality.Data now = petData.Step;
        bool hasNext = IsOwned && !petData.IsMaxQuality();
        (EQuality quality, int lv) = hasNext ? PetData.GetNextQuality(petData) : (petData.quality, petData.qualityLv);
        PetQuality.Data next = hasNext ? PetQuality.Get((quality, lv))! : now;
        status_quality.ShowNew(hasNext);
        quality_old.SetActive(hasNext);
        quality_old.SetData(petData.quality, petData.qualityLv);
        quality_new.SetData(quality, lv);
        AddRow(group_changeProperty, "UIPet2", Share(now.InheritAtkRate), hasNext ? Share(next.InheritAtkRate) : "");
        AddRow(group_changeProperty, "UIPet3", $"{petData.GetAtk()}", hasNext ? $"{petData.GetAtk() + next.Atk - now.Atk}" : "");
        if (next.SeriesNum > 0) AddSeriesRow(group_changeProperty, $"{now.SeriesNum}", hasNext ? $"{next.SeriesNum}" : "");
        UIMoneyItem.Show(group_cost, hasNext ? petData.GetQualityUpMoney() : []);
        ShowCards();
    }

    /// <summary>What it does for the hero, and what it learns as its quality rises.</summary>
    void ShowCards()
    {
        go_talent.SetActive(BattleLearn.Exist(petConfig.TalentChooseId));
        if (BattleLearn.Get(petConfig.TalentChooseId) is { } talent)
            UIPropertyItem.SetData(new() { chooseId = talent.ID, ownerChooseId = talent.ID, unlockQuality = talent.Quality, name = Utils.GetLanguage("UIRelicsTalent1") }, true);
        quality_property.ClearAllItem();
        foreach (PropertyUnlock card in petConfig.GetPropertyUnlocks()) quality_property.AddItem().SetData(card, petData.quality >= card.unlockQuality);
    }
}
