using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Points for a moment at a spawn point where enemies come out.</summary>
public sealed class UIBattleArrowWaveItem : UIBattleArrowBaseItem
{
    const float ShowTime = 3;

    /// <summary>So near to the hero's middle it would cover him or whoever strikes at him, and he sees who comes.</summary>
    static readonly Vector2 FightSize = new(240, 300);

    public int BornId { get; private set; }

    public void Init(UIRect transWave, int bornId, Action<UIBattleArrowWaveItem> finishCallback)
    {
        Init();
        BornId = bornId;
        transBound = transWave;
        transRoot = RectTrans;
        transTarget = BattleManager.Instance.mapObj.GetBorn(bornId)?.GetTransStart();
        if (transTarget.Exists())
        {
            UpdateShow(false);
            Update(0);
        }
        StartSingleTimer(ShowTime, () =>
        {
            SetActive(false);
            finishCallback(this);
        });
    }

    /// <summary>It stays where it was put, until the hero comes there.</summary>
    public override void Update(float dt)
    {
        if (!transTarget.Exists()) return;
        Vector2 way = Vector2.Abs(transRoot.Owner.LocalPosition - HeroPlace);
        if (way.X < FightSize.X && way.Y < FightSize.Y) SetActive(false);
    }
}
