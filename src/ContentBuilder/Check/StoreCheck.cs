using System.Globalization;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;
using ConfigData;

namespace ContentBuilder.Check;

/// <summary>
/// What the store sells: every product pays out in one place, and the odds that it shows are those of its draws. A line of these odds has a type, which says
/// for which box it is, or for which draw of pets.
/// </summary>
static class StoreCheck
{
    /// <summary>The type of a box's odds is its number for stones, and this much more for pieces of equipment.</summary>
    const int FirstPieceOdds = 10;

    /// <summary>The types of the odds of both draws for pets.</summary>
    const int SummonOdds = 3, LotteryOdds = 4;

    public static void Run(Content content)
    {
        CheckProducts(content);
        CheckPrices(content);
        foreach (StoneStore.Data box in content.Rows<StoneStore.Data>())
        {
            CheckOdds(content, box, false, box.Qualities, box.Weights);
            CheckOdds(content, box, true, box.MustQualities, box.MustWeights);
        }
        foreach (EquipStore.Data box in content.Rows<EquipStore.Data>())
        {
            CheckOdds(content, box, false, box.EquipTemplateIds.Zip(box.Weights), box.OtherMoneyWeights);
            CheckOdds(content, box, true, box.MustEquipTemplateIds.Zip(box.MustWeights), []);
        }
        foreach (Global.Data settings in content.Rows<Global.Data>())
        {
            CheckOdds(content, settings, SummonOdds, settings.PetSummonReward);
            CheckOdds(content, settings, LotteryOdds, settings.PetLotteryReward);
        }
        foreach (EveryPeriodStore.Data offer in content.Rows<EveryPeriodStore.Data>())
            content.Unless(offer, offer.Limit > 0 && offer.Ids.Length > 0, "an offer needs goods and a Limit above 0");
        foreach (var offers in content.Rows<WeaponSupplyItem.Data>().GroupBy(static offer => offer.Tag))
            content.Unless(offers.First(), offers.Count() == 2 && offers.Last().ProductId != null,
                "a weapon has two offers: the first for a video, the second with a ProductId");
        foreach (WeaponSupplyGroup.Data supply in ChapterCheck.InOrder<WeaponSupplyGroup.Data>(content, 0))
        {
            WeaponSupplyItem.Data?[] offers = [.. supply.Items.Select(id => content.Find<WeaponSupplyItem.Data>(id))];
            content.Unless(supply,
                offers.Length > 0 && offers.Chunk(2).All(static pair => pair is [{ ProductId: null } free, { } paid] && free.Tag == paid.Tag),
                "it needs both offers of each of its weapons, the one for a video first");
        }
    }

    /// <summary>Who pays for a product gets what the first row with it promises, so there may be no second one.</summary>
    static void CheckProducts(Content content)
    {
        HashSet<string> onSale = [.. Products(Path.Combine(content.Folder, "Resources", "Products.json"))], seen = [];
        foreach (ITable table in Tables.All)
        {
            if (table.RowType.GetField("ProductId") is not { } column) continue;
            foreach (Row row in content.Table(table.Name).Values)
            {
                if (column.GetValue(row) is not string { Length: > 0 } product) continue;
                content.Unless(row, seen.Add(product), $"{product} is sold by another row already");
                content.Unless(row, onSale.Count == 0 || onSale.Contains(product), $"{product} is missing in Resources/Products.json");
            }
        }
    }

    /// <summary>None when the list is missing or broken, which <see cref="SettingsCheck"/> reports.</summary>
    static IEnumerable<string> Products(string list)
    {
        if (!File.Exists(list)) return [];
        try { return (JsonNode.Parse(File.ReadAllText(list))?["Products"] as JsonObject)?.Select(static product => product.Key) ?? []; }
        catch (JsonException) { return []; }
    }

    /// <summary>Without a price the goods would be given away, and without a product the payment never begins.</summary>
    static void CheckPrices(Content content)
    {
        foreach (ITable table in Tables.All)
        {
            if (table.RowType.GetField("CostId") is not { } money || table.RowType.GetField("CostNum") is not { } price) continue;
            FieldInfo? way = Array.Find(table.RowType.GetFields(), static column => column.FieldType == typeof(EBuyType)), product = table.RowType.GetField("ProductId");
            foreach (Row row in content.Table(table.Name).Values)
            {
                bool hasProduct = product?.GetValue(row) is string { Length: > 0 };
                object by = way?.GetValue(row) ?? (hasProduct ? EBuyType.Pay : EBuyType.Money);
                content.Unless(row, by is not EBuyType.Money || money.GetValue(row) is > 0 && price.GetValue(row) is > 0,
                    "it has no price: CostId and CostNum");
                content.Unless(row, by is not EBuyType.Pay || hasProduct, "who pays for it needs a ProductId");
            }
        }
    }

    /// <summary>A box of stones shows a line for each quality.</summary>
    /// <param name="content">All tables.</param>
    /// <param name="box">The box.</param>
    /// <param name="must">Whether it is about the better draw that is due after some others. Only lines about that one have a NameArgs.</param>
    /// <param name="qualities">What can be drawn.</param>
    /// <param name="weights">How often, beside each other.</param>
    static void CheckOdds(Content content, StoneStore.Data box, bool must, EQuality[] qualities, int[] weights)
    {
        GachaInfoData.Data[] lines = [.. content.Rows<GachaInfoData.Data>().Where(line => line.Type == box.Id && line.NameArgs != null == must)];
        int sum = weights.Sum();
        content.Unless(box, sum > 0, "something must have a weight above 0");
        content.Unless(box, lines.Length == weights.Count(static weight => weight > 0), "GachaInfoData must have a line for each quality");
        foreach ((EQuality quality, int weight) in qualities.Zip(weights).Where(static entry => entry.Second > 0))
        {
            content.Unless(box, content.Rows<Stone.Data>().Any(stone => stone.Quality == quality && stone.Pool3 == 1),
                $"no stone of {quality} is in the store's pool");
            string ratio = Share(weight, sum);
            content.Unless(box, Array.Exists(lines, line => line.Quality == quality && line.Ratio == ratio), $"GachaInfoData must show {ratio} for {quality}");
        }
    }

    /// <summary>A box of pieces shows a line for each of their qualities and one for each kind of money.</summary>
    static void CheckOdds(Content content, EquipStore.Data box, bool must, IEnumerable<(int Template, int Weight)> pieces, int[] moneyWeights)
    {
        Dictionary<int, int> qualities = content.Rows<EquipTemplate.Data>().ToDictionary(static piece => piece.Id, static piece => piece.Quality);
        int[] weights = [.. pieces.GroupBy(piece => qualities.GetValueOrDefault(piece.Template)).Select(static group => group.Sum(static piece => piece.Weight)), .. moneyWeights];
        string expected = string.Join(", ", weights.Select(weight => Share(weight, weights.Sum())).Order());
        IEnumerable<GachaInfoData.Data> lines = content.Rows<GachaInfoData.Data>()
            .Where(line => line.Type == FirstPieceOdds + box.Id && line.NameArgs != null == must);
        string shown = string.Join(", ", lines.Select(static line => line.Ratio).Order());
        content.Unless(box, shown == expected, $"GachaInfoData must show {expected}, not {shown}");
    }

    /// <summary>A draw for pets shows a line for each prize, in their order.</summary>
    static void CheckOdds(Content content, Global.Data settings, int type, Int3[] prizes)
    {
        string expected = string.Join(", ", prizes.Select(prize => Share(prize.z, prizes.Sum(static other => other.z))));
        string shown = string.Join(", ", content.Rows<GachaInfoData.Data>().Where(line => line.Type == type).OrderBy(static line => line.Id).Select(static line => line.Ratio));
        content.Unless(settings, shown == expected, $"GachaInfoData must show {expected}, not {shown}");
    }

    static string Share(int weight, int sum) => string.Create(CultureInfo.InvariantCulture, $"{100f * weight / sum:0.##}%");
}
