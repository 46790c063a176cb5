using System.Reflection;
using ConfigData;
using GamePlay.Manager;
using GamePlay.Wrapper;
using Game.Tests.ExcelModule;

namespace Game.Tests.Managers;

/// <summary>A player with the game's real managers and tables, started in the game's own order, without any screen.</summary>
sealed class Session : GameWorld
{
    public Session()
    {
        new TablePackage(Host).ShipOurs();
        // This row outlives a reload, with what the last test has changed in it.
        foreach (FieldInfo column in typeof(Global.Data).GetFields()) column.SetValue(Global.Info, column.GetValue(Global.Get(0)));
        Start();
    }

    /// <summary>Ends the game and starts it again from what it has saved, on a clock that may have been moved, with an update perhaps.</summary>
    public void Restart(TimeSpan later = default, Action? update = null)
    {
        SingletonMgrBase.FlushAllDirtySaves();
        SingletonMgrBase.DestroyAll();
        NumericalManager.Instance.Destroy();
        FunctionUnlockWrapper.waitShowUnlockList.Clear();
        TimerMgr.Instance.DestroyAllTimer();
        MessageCenter.Instance.Destroy();
        GameSaveManager.Instance.ResetForAccountSwitch();
        Host.SetClock(Host.Now + later);
        update?.Invoke();
        Start();
    }

    public override void Dispose()
    {
        NumericalManager.Instance.Destroy();
        base.Dispose();
    }

    static void Start()
    {
        TimeUtils.ResetNetTime();
        Constants.Init();
        GameSaveManager.Instance.InitLocal();
        AccountManager.Instance.Init();
        LevelPassManager.Instance.Init();
        ChapterManager.Instance.Init();
        MoneyManager.Instance.Init();
        EquipManager.Instance.Init();
        StoneManager.Instance.Init();
        PowerManager.Instance.Init();
        SurvivorManager.Instance.Init();
        WeaponManager.Instance.Init();
        FunctionUnlockWrapper.Init();
        FunctionUnlockMgr.Instance.Init();
        FunctionUnlockMgr.Instance.CheckAll(true);
        PowerManager.Instance.CheckFirstPatrolStart();
        MoneyManager.Instance.LaterInit();
        NumericalManager.Instance.Init();
        RedDotMgr.Instance.Init();
    }
}
