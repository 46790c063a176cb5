using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Explains a state of the hero's. Opened with the <see cref="BuffObj"/>.</summary>
public sealed class UIBattleBuffInfo : UIPanelBase
{
    [Child] UIImageItem imgIcon = null!;
    [Child] Text txtDesc = null!;
    [Child] MButton goMask = null!;

    public override string PrefabPath => "Battle/Main/UIBattleBuffInfo";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;
    public override bool HoldsBattle => true;

    public override void Awake()
    {
        BindClick(goMask, CloseSelfPanel);
    }

    public override void OnOpen(object[] args)
    {
        BuffObj buff = (BuffObj)args[0];
        imgIcon.SetImage(buff.buffType.Icon, false);
        txtDesc.Content = buff.GetDesc();
    }

    public override void OnClose() { }
}
