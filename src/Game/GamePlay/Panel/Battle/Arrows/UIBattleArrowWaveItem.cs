using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Points for a moment at a spawn point where enemies come out.</summary>
public sealed class UIBattleArrowWaveItem : UIBattleArrowBaseItem
{
    const float ShowTime = 3;

    public int BornId { get; private set; }

    public void Init(UIRect transWave, int bornId, Action<UIBattleArrowWaveItem> finishCallback)
    {
        Init();
        BornId = bornId;
        transBound = transWave;
        transRoot = RectTrans;
        transTarget = BattleManager.Instance.mapObj.GetBorn(bornId)?.GetTransStart();
        if (transTarget.Exists()) UpdateShow();
        StartSingleTimer(ShowTime, () =>
        {
            SetActive(false);
            finishCallback(this);
        });
    }

    /// <summary>It stays where it was put.</summary>
    public override void Update(float dt) { }
}
