using Quelto.Plimsa.Internal.Tune;

namespace Game.Tests.Managers;

public sealed class PublisherItemTests : IDisposable
{
    readonly Session session = new();

    public void Dispose()
    {
        QueltoTuneManager.Load("{}");
        session.Dispose();
    }

    [Fact]
    public void Later_chapters_get_easier_for_a_player_who_keeps_failing()
    {
        ChapterDynamicDifficultyABConfig item = new() { Open = true };
        Assert.Equal([1, 1, 0.8f, 0.7f, 0.6f, 0.6f], Factors(18));
        Assert.Equal([1, 1, 1, 1, 1, 1], Factors(17));

        float[] Factors(int chapter) => [.. Enumerable.Range(0, 6).Select(fails =>
        {
            ChapterManager.Instance.ChapterFailCountDic[chapter] = fails;
            return MathF.Round(item.GetDynamicMultiplier(chapter), 4);
        })];
    }

    [Fact]
    public void A_document_changes_single_fields_and_a_mistake_in_it_only_its_own_item()
    {
        QueltoTuneManager.Load("""
            {
              // Pets come earlier this month.
              "PetABConfig": {"Open": true, "petFunc": "Skin"}, "RvLimitABConfig": {"Open": 7}
            }
            """);
        PetABConfig pets = QueltoPlimsa.GetItemOrDefault<PetABConfig>();
        Assert.Equal((true, ConfigData.EFunction.Skin, 20), (pets.Open, pets.petFunc, pets.UnlockLv));
        Assert.Equal((false, 15), (QueltoPlimsa.GetItemOrDefault<RvLimitABConfig>().Open, QueltoPlimsa.GetItemOrDefault<RvLimitABConfig>().DailyIncentiveBaseViewNum));
    }
}
