using Engine.Audio;
using GamePlay.Guide.Base;

namespace GamePlay.Battle;

// How a battle is left.
public sealed partial class BattleManager
{
    /// <summary>The battle has been taken down, and the player goes home.</summary>
    public static event Action? Left;

    /// <summary>Leaves the battle for the lobby.</summary>
    public void ExitBattle()
    {
        if (!inBattle)
        {
            DLog.LogWarning("ExitBattle 重复调用，已忽略");
            return;
        }
        inBattle = false;
        news = null;
        Leave();
    }

    /// <summary>Takes the battle down. Whatever fails on the way, the player reaches the lobby.</summary>
    void Leave()
    {
        Try(BattleTimerMgr.ExitBattle);
        if (cameraFollow.Exists()) Try(cameraFollow.ExitBattle);
        Try(ReturnListener);
        MergeModules();
        foreach (IBattleModule module in modules) Try(module.ExitBattle);
        modules.Clear();
        addModules.Clear();
        Try(data.ExitBattle);
        if (mapObj.Exists()) Try(mapObj.ExitBattle);
        if (mapScene != null) Scenes.Unload(mapScene);
        mapScene = null;
        mapObj = null!;
        Try(PoolManager.ExitBattle);
        Try(NumericalManager.Instance.ForgetBattle);
        ResourceManager.Instance.UnloadUnusedAsync();
        AudioMgr.Instance.PlayMusic("bg1");
        AudioMgr.Instance.StopAllSounds();
        Try(TaskManager.Instance.RefreshAllTaskRed);
        foreach (Action listener in Delegate.EnumerateInvocationList(Left)) Try(listener);
        Try(GuideMgr.Instance.ClearCurGuide);
        Try(static () => MessageCenter.Broadcast(MessageConst.BattleEnd, MessageCenter.NoArgs));
    }

    /// <summary>Puts the game's own ears back: during a battle the player hears what his hero hears.</summary>
    void ReturnListener()
    {
        if (AudioMgr.Instance.audioListener is { } own) own.Enabled = true;
        if (GetModule<UnitManager>()?.GetPlayerChar() is { } player && player.prefab.Exists()) player.prefab.Get<AudioListener>()?.Destroy();
    }
}
