using GamePlay.Manager;
using GamePlay.Panel;

namespace Playthrough;

// The pets.
sealed partial record Stop
{
    /// <summary>Summons once for nothing, takes the first pet along, and raises it if he can.</summary>
    static async Task RaisePet(Visitor visitor)
    {
        const int moth = 1;
        PetManager pets = PetManager.Instance;
        await visitor.Open<UIEquip>("ButtonEquip");
        await visitor.Open<UIPet>("btnPet");
        await visitor.Tap("sw_menu", 1);
        if (visitor.Sees("btn_video"))
        {
            await visitor.Open<UICommonReward>("btn_video");
            await visitor.BackTo<UIPet>();
        }
        await visitor.Tap("sw_menu");
        await visitor.Open<UIPetDetail>("PetUnlockGroup");
        if (visitor.Sees("btn_use")) await visitor.Tap("btn_use");
        await visitor.Until(() => pets.IsUp(moth), "the pet stays home");
        int level = pets.PetDataDict[moth].lv;
        bool canRise = pets.PetDataDict[moth].CanLvUp();
        await visitor.Tap("btn_lvup");
        await visitor.Until(() => pets.PetDataDict[moth].lv == level + (canRise ? 1 : 0), "the pet kept its level");
        await visitor.BackTo<UIEquip>();
    }
}
