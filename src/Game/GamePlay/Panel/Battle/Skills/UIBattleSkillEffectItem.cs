using System.Globalization;
using ConfigData;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Shows on a weapon's icon how often it has to fire until one of its cards does something.</summary>
public class UIBattleSkillEffectItem : UIItemBase
{
    [Child] UIImageItem imgBG = null!, imgIcon = null!;
    [Child] Text txtCount = null!;

    /// <summary>What the text shows.</summary>
    int lastCount = int.MinValue;

    public virtual int GetCount() => 0;

    public override void Update(float dt)
    {
        int count = GetCount();
        if (count == lastCount) return;
        lastCount = count;
        txtCount.Content = count.ToString(CultureInfo.InvariantCulture);
    }

    public void InitShow(EffectParam.Data row)
    {
        UIBattleSkillLearnItem.ShowQuality(imgBG, row.Quality);
        imgIcon.SetImage(row.Icon!, true);
    }
}

/// <summary>Counts for the cards of one effect.</summary>
public abstract class UIBattleSkillEffectItem<TEffect> : UIBattleSkillEffectItem where TEffect : BaseEffect
{
    protected TEffect effect { get; private set; } = null!;

    public void SetEffect(TEffect effect)
    {
        this.effect = effect;
        InitShow(effect.Config);
    }
}
