using Engine.Drawing;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Points for a moment at a spawn point where enemies come out.</summary>
public sealed class UIBattleArrowWaveItem : UIBattleArrowBaseItem
{
    const float ShowTime = 3;

    /// <summary>The distance to the hero below which the arrow is hidden: it would cover whoever strikes at him.</summary>
    const float Fight = 2;

    /// <summary>The height over a place at which the arrow is over the heads of those who come out.</summary>
    const float Overhead = 4.5f;

    public int BornId { get; private set; }

    /// <summary>Over the place, and as high when that is beside the screen: the mark must not sink among those who come.</summary>
    protected override Vector2? Home =>
        IsTargetInScreen ? Over(transTarget!) : Cross(Over(BattleManager.Instance.units.GetPlayerChar()!.prefab), Over(transTarget!));

    public void Init(UIRect transWave, int bornId, Action<UIBattleArrowWaveItem> finishCallback)
    {
        Init();
        BornId = bornId;
        transBound = transWave;
        transRoot = RectTrans;
        transTarget = BattleManager.Instance.mapObj.GetBorn(bornId)?.GetTransStart();
        Update(0);
        StartSingleTimer(ShowTime, () =>
        {
            SetActive(false);
            finishCallback(this);
        });
    }

    public override void Update(float dt)
    {
        if (!transTarget.Exists() || !activeSelf) return;
        UpdateShow();
        Vector4 fight = BattleManager.Instance.units.GetPlayerChar()!.Bounds + new Vector4(-Fight, -Fight, Fight, Fight);
        if (Area.Holds(fight, transTarget.Position) || Area.Meet(Sign.Bounds, fight)) SetActive(false);
    }

    Vector2 Over(SceneObject one) => InBound(one.Position + new Vector2(0, Overhead));
}
