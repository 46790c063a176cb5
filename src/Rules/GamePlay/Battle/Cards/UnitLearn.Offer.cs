using ConfigData;

namespace GamePlay.Battle;

// The draw of the cards on offer.
public sealed partial class UnitLearn
{
    /// <summary>The first draws have weights of their own; the last ones' hold for all that follow.</summary>
    const int DrawsWithWeights = 3;

    /// <summary>Whether an upgrade may be offered now.</summary>
    public bool CanLearnChoose(BattleLearn.Data card) =>
        card.Weight > 0
        && player.GetSkillObj(card.GroupType) != null
        && (card.PreIds.Length == 0 || Array.Exists(card.PreIds, learnedIdList.Contains))
        && groupLevelDic.GetValueOrDefault(card.GroupType) >= card.GroupLevelLimit;

    /// <summary>Draws the cards on offer; fewer than asked for when the deck has no more.</summary>
    /// <param name="count">How many cards.</param>
    /// <param name="isNewSkill">New weapons instead of upgrades.</param>
    /// <param name="weightData">For upgrades: the weights of their qualities.</param>
    /// <param name="excludes">For new weapons: cards shown before, taken back only when others run out. Those leave the list.</param>
    public List<BattleLearn.Data> GetLearnChoose(int count, bool isNewSkill, BattleLearnWeight.Data? weightData, List<BattleLearn.Data>? excludes)
    {
        EBattleLearnType type = isNewSkill ? EBattleLearnType.Learn : EBattleLearnType.Upgrade;
        List<BattleLearn.Data> offer = IsCurrentChapter ? [.. forceLearnList.Where(card => card.LearnType == type).Take(count)] : [];
        List<BattleLearn.Data> candidates = [.. learnPool];
        for (int draw = 1; offer.Count < count; draw++)
        {
            List<WeightedItem<BattleLearn.Data>> items = isNewSkill
                ? NewSkills(candidates, excludes, count - offer.Count)
                : Upgrades(candidates, weightData!, Math.Min(draw, DrawsWithWeights));
            if (items.Sum(static item => item.Weight) < 1) break;
            BattleLearn.Data drawn = RandomUtils.WeightedRandom(items);
            offer.Add(drawn);
            candidates.RemoveAll(card => IsLike(card, drawn));
        }
        RandomUtils.FisherYatesShuffle(offer);
        foreach (BattleLearn.Data card in offer) AddShowCardQualityCount(card.Quality);
        return offer;
    }

    /// <summary>Whether two cards do the same. Some come once more with their weapon's level, and both in one offer would be a choice less.</summary>
    static bool IsLike(BattleLearn.Data card, BattleLearn.Data other) =>
        card.GroupType == other.GroupType && card.Desc == other.Desc && card.DescArgs.SequenceEqual(other.DescArgs);

    static List<WeightedItem<BattleLearn.Data>> NewSkills(List<BattleLearn.Data> candidates, List<BattleLearn.Data>? excludes, int wanted)
    {
        List<WeightedItem<BattleLearn.Data>> items = [];
        // What was shown may have been learnt since, or be no weapon.
        excludes?.RemoveAll(shown => shown.LearnType != EBattleLearnType.Learn || !candidates.Exists(card => card.ID == shown.ID));
        foreach (BattleLearn.Data card in candidates)
            if (card.LearnType == EBattleLearnType.Learn && excludes?.Exists(shown => shown.ID == card.ID) != true) items.Add(new(card, card.Weight));
        while (excludes is { Count: > 0 } && items.Count < wanted)
        {
            BattleLearn.Data card = excludes[Dice.Play.Int(0, excludes.Count)];
            excludes.Remove(card);
            items.Add(new(card, card.Weight));
        }
        return items;
    }

    /// <summary>Draws a quality, and gives the cards of it.</summary>
    List<WeightedItem<BattleLearn.Data>> Upgrades(List<BattleLearn.Data> candidates, BattleLearnWeight.Data weightData, int draw)
    {
        ILookup<EQuality, BattleLearn.Data> byQuality = candidates
            .Where(card => card.LearnType == EBattleLearnType.Upgrade && CanLearnChoose(card)).ToLookup(card => card.Quality);
        List<WeightedItem<EQuality>> qualities = [];
        for (int quality = 1; quality <= Constants.QUALITY_MAX; quality++)
        {
            if (!byQuality.Contains((EQuality)quality)) continue;
            int weight = FrameUtils.GetFieldValue<int>(weightData, $"Weight{draw}_{quality}");
            // Stones in the player's gear make some qualities more likely.
            if (player.isMainPlayer) weight += Data.GetLearnQualityWeightOffset(quality);
            qualities.Add(new((EQuality)quality, weight));
        }
        if (qualities.Sum(static item => item.Weight) < 1) return [];
        return [.. byQuality[RandomUtils.WeightedRandom(qualities)].Select(static card => new WeightedItem<BattleLearn.Data>(card, card.Weight))];
    }
}
