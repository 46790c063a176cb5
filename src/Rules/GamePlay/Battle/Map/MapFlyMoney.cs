using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>A coin or key on its way through the air to what it opens.</summary>
public sealed class MapFlyMoney : BattleBehaviour
{
    public SceneObject transMoney = null!;
    public SpriteRenderer spriteMoney = null!;

    Data data;
    float curTime;

    public void StartFly(Data data)
    {
        MapObj.Instance.AddBehaviour(this);
        this.data = data;
        curTime = 0;
        Owner.SetParent(BattleRoot.GetLayer(EBattleLayer.FlyMoney), false);
        Owner.Position = data.fromPos;
        transMoney.LocalAngle = data.rotate;
        Show(0);
        ResourceManager.Instance.LoadAsset<Sprite>(data.iconPath, icon => spriteMoney.Sprite = icon);
    }

    public override void OnUpdate(float deltaTime)
    {
        curTime += deltaTime;
        Show(curTime / data.duration);
        if (curTime < data.duration) return;
        data.callback?.Invoke();
        // The map gives it back to its pool.
        MapObj.Instance.RemoveBehaviour(this);
    }

    void Show(float progress)
    {
        transMoney.LocalScale = new(data.scaleStart + (data.scaleEnd - data.scaleStart) * progress);
        transMoney.Position = Vector2.Lerp(data.fromPos, data.toPos, progress);
    }

    public struct Data
    {
        public string iconPath;
        public Vector2 fromPos, toPos;
        public float scaleStart, scaleEnd;
        public float rotate;
        public float duration;
        public Action? callback;
    }
}
