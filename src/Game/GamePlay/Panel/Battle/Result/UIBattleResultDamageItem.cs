using Engine.UI;

namespace GamePlay.Panel;

/// <summary>What one weapon has done.</summary>
public sealed class UIBattleResultDamageItem : UIItemBase
{
    [Child] SceneObject goBG = null!;
    [Child] UIImageItem imgSkill = null!;
    [Child] Text txtTotal = null!, txtDPS = null!;

    public void SetData(Data data, int index)
    {
        goBG.SetActive(index % 2 == 0);
        imgSkill.SetImage(WeaponManager.GetWeaponIcon(data.skillId), false);
        txtTotal.Content = FrameUtils.FormatNumber(data.value);
        txtDPS.Content = FrameUtils.FormatNumber(data.useTime > 0 ? (int)MathF.Round(data.value / data.useTime) : data.value);
    }

    /// <param name="skillId">The weapon.</param>
    /// <param name="useTime">Seconds for which the hero had it.</param>
    /// <param name="value">All its damage.</param>
    public readonly record struct Data(int skillId, float useTime, int value);
}
