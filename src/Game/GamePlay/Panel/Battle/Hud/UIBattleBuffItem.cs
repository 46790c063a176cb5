using System.Globalization;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>A state with its stacks, or with the seconds that it lasts. Hides when it is over.</summary>
public sealed class UIBattleBuffItem : UIItemBase
{
    [Child] UIImageItem imgBuff = null!;
    [Child] Text txtBuff = null!;
    BuffObj buff = null!;
    bool isStop;

    /// <summary>What is shown: stacks or seconds; in the last second its tenths, as a negative number.</summary>
    int shown;

    public override void Awake()
    {
        uiObj!.Get<MButton>()!.Clicked = () => OpenPanel<UIBattleBuffInfo>(buff);
    }

    public void SetBuff(BuffObj buff)
    {
        this.buff = buff;
        isStop = false;
        shown = int.MinValue;
        imgBuff.SetImage(buff.buffType.Icon, false);
        RefreshTxt();
    }

    public bool Shows(BuffObj buff) => !isStop && this.buff == buff;

    public override void Update(float dt)
    {
        if (isStop) return;
        if (buff.stack > 0 && (buff.isKeep || buff.duration > 0))
        {
            RefreshTxt();
            return;
        }
        isStop = true;
        SetActive(false);
    }

    void RefreshTxt()
    {
        bool isTenths = !buff.isKeep && buff.duration < 1;
        int now = buff.isKeep ? buff.stack : isTenths ? -(int)MathF.Round(buff.duration * 10) : (int)MathF.Ceiling(buff.duration);
        if (now == shown) return;
        shown = now;
        txtBuff.Content = buff.isKeep
            ? now.ToString(CultureInfo.InvariantCulture)
            : isTenths ? string.Create(LocalizationManager.Numbers, $"{-now / 10f:F1}s") : $"{now}s";
    }
}
