using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Offers one pack in the lobby. Opened with its id.</summary>
public sealed class UIChapterPack : UIPanelBase
{
    [Child] Text txtTitle = null!;
    [Child("UIPartPackItem")] UIPartPackItem packItem = null!;
    ChapterPack.Data pack = null!;

    public override string PrefabPath => "Store/UIChapterPack";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.ChapterPackChanged] = OnChapterPackChanged };

    public override void OnOpen(object[] args)
    {
        pack = ChapterPack.Get((int)args[0])!;
        // After a defeat an older one may come.
        Utils.SetLang(txtTitle, pack.ChapterId == ChapterManager.Instance.FinishedChapters ? "StoreNewPack" : "StoreSupplies");
        packItem.Show(pack);
    }

    /// <summary>Lets the lobby show what else it has to tell.</summary>
    public override void OnClose() => MessageCenter.Announce(MessageConst.ContinuePop);

    void OnChapterPackChanged(object[] args) => packItem.Show(pack);
}
