/*
 * Checks level-up cards, the items picked up in battle, and the weights by which an item offers
 * cards. Run takes the three tables in turn; IsCalled tells it whether a character is one that
 * some summoner row calls. Conditions with "||" are mostly rules of the form "if this, then that",
 * whose first part names the rows that are exempt.
 */
using ConfigData;

namespace ContentBuilder.Check;

/// <summary>Level-up cards, and the items that offer them.</summary>
static class CardCheck
{
    /// <summary>
    /// The CharId that stats need to count for the hero.
    /// </summary>
    const int Hero = 1001;

    /// <summary>The item that becomes one of three others when it is picked up, by weights that the shelter gives. It needs none of its own.</summary>
    const int ShelterCard = 1004;

    public static void Run(Content content)
    {
        foreach (BattleLearn.Data card in content.Rows<BattleLearn.Data>())
        {
            content.Positive(card, card.StudyNum);
            content.Positive(card, card.Weight);
            content.Unless(card, card.Quality is >= EQuality.Quality2 and <= EQuality.Quality5, "there are card pictures for the qualities 2 to 5 only");
            content.Unless(card, card.LearnType != EBattleLearnType.Learn || card.ID == card.GroupType, "a weapon's card has the weapon's id");
            // Stats that don't exist pass here. For others the CharId decides: the hero's always
            // fit, a helper's only on a ToSummoner card.
            foreach (int id in card.CharPropertyIds)
                content.Unless(card,
                    content.Find<CharacterProperty.Data>(id) is not { } stats || stats.CharId == Hero || card.ToSummoner && IsCalled(content, stats.CharId),
                    $"stats {id} count only for the hero when their CharId is {Hero}, and for his helpers when the card is ToSummoner");
        }
        foreach (BattleMoney.Data item in content.Rows<BattleMoney.Data>())
        {
            content.Unless(item, item.Type != EBattleMoneyType.Skill || content.Find<BattleLearnWeight.Data>(item.ID) != null || item.ID == ShelterCard,
                "there are no BattleLearnWeight for the card");
            // The size and the exchange matter only for what goes into the bag.
            if (item.FlyTo != EBattleMoneyFlyTo.Bag) continue;
            content.Positive(item, item.Width);
            content.Positive(item, item.Height);
            // A mod stays what it is.
            if (item.Type is EBattleMoneyType.WeaponMods or EBattleMoneyType.AdvancedWeaponMods) continue;
            content.Positive(item, item.ExchangeID);
            content.Positive(item, item.ExchangeNum);
        }
        // Picks columns by name: a W first and a digit from 2 to 5 last, the same range as the
        // qualities of the cards above. They must hold whole numbers, or the cast below throws.
        Column[] needed = [.. Column.Of(typeof(BattleLearnWeight.Data)).Where(column => column.Name is ['W', .., >= '2' and <= '5'])];
        foreach (BattleLearnWeight.Data weights in content.Rows<BattleLearnWeight.Data>().Where(weights => !weights.IsLearn))
            foreach (Column weight in needed)
                content.Unless(weights, (int)weight.Get(weights)! > 0, $"{weight.Name} is 0: a late pick-up may find nothing to offer");
    }

    static bool IsCalled(Content content, int character) => content.Rows<Summoner.Data>().Any(row => row.CharIds.Contains(character));
}
