using ConfigData;
using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>The shelter, its rooms, and the album of those who live there.</summary>
static class ShelterScreens
{
    static UIManager Panels => UIManager.Instance;
    static ShelterManager Shelter => ShelterManager.Instance;

    public static IEnumerable<ScreenCase> All()
    {
        // Every room is open at this level, whose popup comes first.
        yield return new("shelter, level 12", () => AccountManager.Instance.PlayerLv = 12, 1.5);
        yield return new("shelter", () =>
        {
            Open(3, 3, 2, 5, 1, 1);
            Shelter.ShelterGetTime[2] = Utils.GetTime() - 7 * 3600;
            Shelter.ShelterGetTime[6] = Utils.GetTime() - 30 * 3600;
            Build(3);
        }, 4);
        yield return new("shelter, a full room is built", () =>
        {
            Open(3, 3, 2, 5, 1, 1);
            foreach (int room in (int[])[2, 6])
            {
                Shelter.ShelterGetTime[room] = Utils.GetTime() - 30 * 3600;
                Build(room);
            }
        }, 1.5);
        yield return new("shelter, a room opens", () =>
        {
            Open(3, 3, 2, 5, 1, 1);
            Build(3);
            Shelter.ReduceShelterUpgradeTime(3, 2);
            MessageCenter.Broadcast(MessageConst.ShelterUpgradeTimeFinish, 3);
        }, 0.9);
        foreach (int present in (int[])[4, 5])
            yield return new($"shelter, present {present}", () =>
            {
                Shelter.ConditionRewardId = present;
                Open(3, 3, 2, 5, 1, 1);
            });
        yield return new("shelter room", () => OpenRoom(1));
        yield return new("shelter room, too early", () => OpenRoom(2));
        yield return new("shelter room, being built", () =>
        {
            Build(3);
            OpenRoom(3);
        });
        yield return new("shelter room, best", () => OpenRoom(4));
        foreach ((int room, int level) in ShelterUnlock.Keys)
            yield return new($"shelter room {room}, level {level}", () =>
            {
                Shelter.ShelterLevel[room] = level;
                OpenRoom(room);
            });
        yield return new("rescued", () => Panels.OpenPanel<UISurvivorPanel>());
        yield return new("rescued, chapter 1", () =>
        {
            UISurvivorPanel album = Panels.OpenPanelSync<UISurvivorPanel>()!;
            album.OnChapterSelect(1);
            album.OnSurvivorSelect(12);
        });
        yield return new("shelter, new player", () =>
        {
            AccountManager.Instance.PlayerLv = 3;
            Open();
        });
    }

    static void Open(params int[] levels)
    {
        Shelter.ResetShelterLv();
        for (int room = 1; room <= levels.Length; room++) Shelter.ShelterLevel[room] = levels[room - 1];
        Panels.OpenPanel<UIShelter>();
    }

    static void Build(int room)
    {
        Shelter.ShelterUpgradeStartTime[room] = Utils.GetTime() - 100;
        MessageCenter.Broadcast(MessageConst.RefreshShelterUpgradeTime, room);
    }

    static void OpenRoom(int room) => Panels.OpenPanel<UIShelterInfo>(room);
}
