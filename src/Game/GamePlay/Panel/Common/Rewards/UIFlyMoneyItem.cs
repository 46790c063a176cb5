using ConfigData;
using Engine.Tweens;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>An icon that scatters a little and then flies to its target.</summary>
public sealed class UIFlyMoneyItem : UIMoneyIcon
{
    const float ScatterStep = 0.1f;

    Tween seqMove, seqScale;
    Data data;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.ChangeBattleSpeed] = OnChangeBattleSpeed };

    public void Fly(Data data)
    {
        this.data = data;
        if (data.battleConfig != null) SetIcon(data.battleConfig);
        else if (data.moneyConfig != null) SetIcon(data.moneyConfig);
        SceneObject icon = uiObj!;
        // What flies in a battle passes behind the windows that open there.
        Canvas order = icon.GetOrAdd<Canvas>();
        order.OverrideSorting = data.battleConfig != null;
        order.SortingOrder = UIManager.Instance.GetOpenPanel<UIBattlePanel>()?.PanelObj?.Get<Canvas>()?.SortingOrder ?? 0;
        icon.Position = data.fromPos;
        icon.LocalScale = new(data.scaleBase * data.scaleStart);
        icon.LocalAngle = data.rotate;
        Vector2 scattered = RectTrans.AnchoredPosition + new Vector2(Dice.Looks.Float(-60, 60), Dice.Looks.Float(-60, -20));
        seqMove = Tween.Sequence(icon)
            .Then(Tween.MoveAnchored(RectTrans, scattered, (data.index + 1) * ScatterStep))
            .Then(Tween.Move(icon, data.toPos, data.flyTime))
            .OnComplete(OnArrived);
        seqScale = Tween.Scale(icon, data.scaleEnd * data.scaleBase, data.flyTime);
        if (data.battleConfig != null) OnChangeBattleSpeed([]);
    }

    public void Cache()
    {
        Stop();
        // Whoever waited for it needn't be held until it flies again.
        data = default;
        UIFlyRewardPanel.CacheFlyItem(this);
    }

    public void Stop()
    {
        seqMove.Kill();
        seqScale.Kill();
    }

    void OnArrived()
    {
        data.onComplete?.Invoke(data.index);
        Cache();
    }

    void OnChangeBattleSpeed(object[] args)
    {
        if (data.battleConfig == null) return;
        float speed = BattleManager.Instance.data.Speed;
        seqMove.Speed(speed);
        seqScale.Speed(speed);
    }

    public record struct Data
    {
        public Vector2 fromPos, toPos;

        /// <summary>The thing's own size.</summary>
        public float scaleBase;

        /// <summary>The part of its own size with which the thing sets out.</summary>
        public float scaleStart;

        /// <summary>The part of its own size with which the thing arrives.</summary>
        public float scaleEnd;
        public float rotate;

        /// <summary>The icon's number among those that fly together.</summary>
        public int index;
        public float flyTime;
        public Action<int>? onComplete;

        /// <summary>Set for things of a battle, which fly at its speed.</summary>
        public BattleMoney.Data? battleConfig;
        public MoneyConfig.Data? moneyConfig;
    }
}
