using Quelto.Norvek.Storage;

/// <summary>The tutorials that are behind the player.</summary>
[StorageObject("SaveGuideData", false, false)]
public sealed class GuideData : SaveBaseData<GuideData>
{
    public List<GuideConst.GuideId> finishGuideList = [];

    public override void InitFromDefaults()
    {
        finishGuideList = [];
    }
}
