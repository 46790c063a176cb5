namespace ContentBuilder.Check;

/// <summary>Lists that belong together, such as ids and their amounts, have the same length.</summary>
static class ListCheck
{
    static readonly string[] Pairs =
    [
        "BuffId BuffIdTimeReduce", "PatrolIDs PatrolNums", "CostIds CostNums", "MoneyIds MoneyNums", "StoneIds StoneNums", "Ids Nums",
        "StoneNums StoneNumRatios", "StoneQuality StoneQualityRatio", "SeriesType SeriesDmgDelta", "WeaponType WeaponDmgDelta",
        "ChapterIds Drop", "Chapters Triggers", "EquipTemplateIds Weights", "MustEquipTemplateIds MustWeights",
        "OtherMoneyID OtherMoneyNum", "OtherMoneyID OtherMoneyWeights", "Qualities Weights", "MustQualities MustWeights",
        "Ids1 Weights1", "Ids1 Nums1", "Ids2 Weights2", "Ids2 Nums2", "Reward1Ids Reward1Num", "Reward2Ids Reward2Num", "Reward3Ids Reward3Num",
        "StoneIds1 StoneNums1", "StoneIds2 StoneNums2", "StoneIds3 StoneNums3", "MoneyIDs1 MoneyNums1", "MoneyIDs2 MoneyNums2", "MoneyIDs3 MoneyNums3",
        "Money1List Money1ListNum", "Money2List Money2ListNum", "ChooseOpenQualitys ChooseIds",
    ];

    public static void Run(Content content)
    {
        foreach (ITable table in Tables.All)
            foreach (string[] pair in Pairs.Select(pair => pair.Split(' ')))
                if (Column.Find(table.RowType, pair[0]) is { Type.IsArray: true } one && Column.Find(table.RowType, pair[1]) is { } other)
                    foreach (Row row in content.Table(table.Name).Values)
                        content.Unless(row, one.Values(row).Count() == other.Values(row).Count(), $"{one.Name} and {other.Name} must have the same length");
    }
}
