using ConfigData;
using FrameWork;
using GamePlay.Panel;

namespace Playthrough;

/// <summary>Makes the battles of this process offer one weapon with the first card, whatever the player's level.</summary>
static class Specialist
{
    /// <summary>Every hero has it from the start.</summary>
    const int Gun = 100;

    /// <summary>To be called before the first battle loads.</summary>
    public static void Prepare(int weapon)
    {
        if (!BattleLearn.Exist(weapon)) throw new ArgumentException($"There is no card that teaches weapon {weapon}.");
        Weapon.Get(weapon)!.Unlock = 1;
        if (weapon == Gun) return;
        foreach (int chapter in Chapter1.Keys) Chapter1.Get(chapter)!.ForceLearnIds = [weapon];
        foreach (int chapter in Chapter2.Keys) Chapter2.Get(chapter)!.ForceLearnIds = [weapon];
        BattleLearnWeight.Data[] upgrades =
            [.. BattleLearnWeight.Keys.Select(id => BattleLearnWeight.Get(id)!).Where(static item => item.ID != (int)EBattleMoneyId.SkillLearn)];
        OfferWeapon(true);
        MessageCenter.Register(MessageConst.PanelOpen, args =>
        {
            if (args[0] as Type == typeof(UILoadBattlePanel)) OfferWeapon(true);
        });
        MessageCenter.Register(MessageConst.BattleCardSelected, _ => OfferWeapon(false));

        void OfferWeapon(bool isFirst)
        {
            foreach (BattleLearnWeight.Data item in upgrades) item.IsLearn = isFirst;
        }
    }
}
