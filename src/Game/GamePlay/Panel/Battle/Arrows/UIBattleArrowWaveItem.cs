using Engine.Drawing;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Points for a moment at a spawn point where enemies come out.</summary>
public sealed class UIBattleArrowWaveItem : UIBattleArrowBaseItem
{
    const float ShowTime = 3;

    /// <summary>So near to the hero it would cover whoever strikes at him, and he sees who comes.</summary>
    const float Fight = 2;

    /// <summary>Where it was put.</summary>
    Vector2 home;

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
            home = transRoot.Owner.LocalPosition;
            Update(0);
        }
        StartSingleTimer(ShowTime, () =>
        {
            SetActive(false);
            finishCallback(this);
        });
    }

    /// <summary>It stays where it was put, unless something comes there that one has to read, or the hero.</summary>
    public override void Update(float dt)
    {
        if (!transTarget.Exists() || !activeSelf) return;
        if (Sign.Find(transBound.Owner, home, transBound.Min, transBound.Max) is { } free) transRoot.Owner.LocalPosition = free;
        Vector4 hero = BattleManager.Instance.units.GetPlayerChar()!.Bounds;
        if (Area.Meet(Sign.Bounds, hero + new Vector4(-Fight, -Fight, Fight, Fight))) SetActive(false);
    }
}
