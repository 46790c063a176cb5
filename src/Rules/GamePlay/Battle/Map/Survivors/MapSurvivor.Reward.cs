using ConfigData;
using Engine.Drawing;

namespace GamePlay.Battle;

// What a survivor has for the hero.
public sealed partial class MapSurvivor
{
    int dropItemId, dropItemCount;

    /// <summary>Chooses the reward and puts it into the survivor's hands. He lets go of it in his animation.</summary>
    public void CalcDrop()
    {
        if (config.ItemPool.Length == 0) return;
        List<int> usable = [.. config.ItemPool.Where(IsUsable)];
        int item = usable.Count == 0 ? 0 : usable[Dice.Play.Int(0, usable.Count)];
        (dropItemId, dropItemCount) = item == 0 ? ((int)EBattleMoneyId.Silver, Dice.Play.Int(config.SilverNum.x, config.SilverNum.y + 1)) : (item, 1);
        BattleMoney.Data row = BattleMoney.Get(dropItemId)!;
        ResourceManager.Instance.LoadAsset<Sprite>(row.Icon!, icon => SpineInternalSkinSwapper.SetSpriteToSlot(skeleton, "reward", "reward", icon));
        ResourceManager.Instance.LoadAsset<Sprite>($"Assets/Bundles/Texture/Icon/Survivor/aura{(int)row.Quality}.png", aura =>
        {
            SpineInternalSkinSwapper.SetSpriteToSlot(skeleton, "aura1", "aura1", aura);
            SpineInternalSkinSwapper.SetSpriteToSlot(skeleton, "aura3b", "aura1", aura);
        });
    }

    /// <summary>Whether the hero can use an item: a card for a weapon that he doesn't have would be lost on him.</summary>
    bool IsUsable(int item)
    {
        if (item == 0 || BattleMoney.Get(item) is not { Type: EBattleMoneyType.Learn } row) return true;
        int weapon = BattleLearn.Get(row.LearnId)!.GroupType;
        return weapon < 1 || player!.GetSkillObj(weapon) != null;
    }
}
