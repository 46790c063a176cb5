using GamePlay.Manager;
using GamePlay.Panel;

namespace Playthrough;

// The shelter and those who live there.
sealed partial record Stop
{
    static async Task BuildRoom(Visitor visitor)
    {
        await visitor.Open<UIShelter>("ButtonTalent");
        await visitor.Rest(4);
        await visitor.Open<UIShelterInfo>("btnSelf");
        if (visitor.Sees("btnUpgrade"))
        {
            await visitor.Tap("btnUpgrade");
            await visitor.Until(() => ShelterManager.Instance.HasShelterUpgradeWaitTime(1) || ShelterManager.Instance.GetShelterLv(1) > 0, "nothing is built");
        }
        await visitor.BackTo<UIShelter>();
    }

    static async Task ReadAlbum(Visitor visitor)
    {
        await visitor.Open<UISurvivorPanel>("btnSurvivor");
        await visitor.Tap("goSurvivorGroup", 1);
        await visitor.BackTo<UIMain>();
    }
}
