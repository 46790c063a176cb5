using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Points at the boss while he is out of sight.</summary>
public sealed class UIBattleArrowBossItem : UIBattleArrowBaseItem
{
    [Child] UIRect goRoot = null!;

    public override void Awake()
    {
        transBound = RectTrans;
        transRoot = goRoot;
    }

    public void SetTarget(CharState boss) => transTarget = boss.GetSpinePoint(Constants.BATTLE_POINT_MIDDLE_KEY);

    public override void Update(float dt)
    {
        bool isNeeded = transTarget.Exists() && !IsTargetInScreen;
        SetActive(isNeeded);
        if (isNeeded) UpdateShow();
    }
}
