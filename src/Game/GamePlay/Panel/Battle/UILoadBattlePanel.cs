using GamePlay.Battle;

namespace GamePlay.Panel.Battle;

/// <summary>Starts a battle and waits for it. Opened with chapter, spawn point, difficulty and kind of battle. Nothing to look at yet.</summary>
public sealed class UILoadBattlePanel : UIUnbuiltPanel
{
    const int HeroId = 1001;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.BattleInited] = OnBattleInited };

    public override void OnOpen(object[] args)
    {
        int chapterId = (int)args[0];
        BattleManager.Instance.StartBattle(new()
        {
            charId = HeroId,
            chapterId = chapterId,
            bornId = (int)args[1],
            diff = (EDiff)args[2],
            battleType = (EBattleType)args[3],
            mode = chapterId < ChapterManager.Instance.ChapterId ? "replay" : "normal",
        });
    }

    void OnBattleInited(object[] args)
    {
        OpenPanel<UIBattlePanel>();
        CloseSelfPanel();
    }
}
