using ConfigData;
using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>One of the things that a <see cref="MapHandIn"/> asks for.</summary>
public sealed class MapHandInItem : Component
{
    public SpriteRenderer imgIcon = null!;
    public SceneObject goYes = null!, goNo = null!;

    public bool IsFinish { get; private set; }
    public int MoneyId { get; private set; }

    public void SetMoneyId(int moneyId)
    {
        MoneyId = moneyId;
        ResourceManager.Instance.LoadAsset<Sprite>(BattleMoney.Get(moneyId)!.Icon!, icon => imgIcon.Sprite = icon);
        Show(false);
    }

    public void OnHandIn() => Show(true);

    void Show(bool isFinish)
    {
        IsFinish = isFinish;
        goYes.SetActive(isFinish);
        goNo.SetActive(!isFinish);
    }
}
