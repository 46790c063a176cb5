using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Points for a moment at a spawn point where enemies come out.</summary>
public sealed class UIBattleArrowWaveItem : UIBattleArrowBaseItem
{
    const float ShowTime = 3;

    /// <summary>So near to the hero's middle it would cover him, and he sees who comes.</summary>
    static readonly Vector2 HeroSize = new(140, 190);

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
            Vector2 way = Vector2.Abs(transRoot.Owner.LocalPosition - HeroPlace);
            if (way.X < HeroSize.X && way.Y < HeroSize.Y) SetActive(false);
        }
        StartSingleTimer(ShowTime, () =>
        {
            SetActive(false);
            finishCallback(this);
        });
    }

    /// <summary>It stays where it was put.</summary>
    public override void Update(float dt) { }
}
