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

    /// <summary>All presents of a day. The time that some of them take is over at once.</summary>
    static async Task TakePresents(Visitor visitor)
    {
        ShelterManager shelter = ShelterManager.Instance;
        await visitor.Open<UIShelter>("ButtonTalent");
        shelter.ResetConditionReward();
        while (shelter.GetCurShelterConditionReward() is { } present)
        {
            shelter.OnlineTime = present.OnlineTime;
            await visitor.Tap("goRoot");
            if (visitor.Sees("btnOk")) await visitor.Tap("btnOk");
            await visitor.Until(() => shelter.ConditionRewardId > present.Id, $"present {present.Id} doesn't come");
            await visitor.BackTo<UIShelter>();
        }
    }

    static async Task ReadAlbum(Visitor visitor)
    {
        await visitor.Open<UISurvivorPanel>("btnSurvivor");
        await visitor.Tap("goSurvivorGroup", 1);
        await visitor.BackTo<UIMain>();
    }
}
