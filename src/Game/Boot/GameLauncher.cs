using ConfigData;
using Engine.Assets;
using Engine.Drawing;
using GamePlay.Panel;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;

namespace Boot;

/// <summary>The road from the first scene to the start of the game itself.</summary>
public sealed class GameLauncher : Component
{
    internal const string GameScene = "Assets/Bundles/Scenes/Game";

    public PackageBootManager manager = null!;

    protected override void OnStarted()
    {
        StartRoutine(manager.Init(OnLoadEnd));
        GameManager.ApplySwitches();
        SDKManager.SubscribeOnInitFinishedEvent(static _ =>
        {
            ABConfig.Init();
            ChapterManager.Instance.TryRecordDiffIapChapter();
            AttributionTokensAsset.Current = AttributionTokensAsset.Load() ?? new();
            AttributionConversionEvents.Init();
        });
    }

    /// <summary>The launcher goes with its scene while this is running.</summary>
    async void OnLoadEnd()
    {
        try
        {
            TimerMgr.Instance.SetGetTimeFunc(Utils.GetTimeNow);
            TimeUtils.ResumeServerTime();
            SyncTrustedTime();
            await AssetLoader.Default!.LoadScene(GameScene, SceneMode.Only);
            AssetLoader.Find(GameStart.BuiltIn)!.Close();
            // A table is read when it is first asked: these now, while nothing moves that could halt.
            Quality.Exist(EQuality.S);
            RankRobot.Exist(0);
            SkinSuit.Exist(0);
            Pet.Exist(0);
            UIManager.Instance.OpenPanelSync<UIDefaultBg>();
            NetworkQuestion.CheckNetwork(_ => GameManager.Init(manager.KeepContent, manager.ExcuseContent));
            StackUICamera();
        }
        catch (Exception exception)
        {
            DLog.LogError($"[GameLauncher] OnLoadEnd 异常: {exception}");
        }
    }

    static void SyncTrustedTime() => QueltoPlimsaServices.WhenServiceRegistered<ITrustedTimeService>(static service =>
    {
        if (service.Trusted) TimeUtils.SetServerEpochTime(service.Timestamp);
        service.OnServerTimeSynced += static seconds =>
        {
            TimeUtils.SetServerEpochTime(seconds);
            GameManager.SetBackStamps();
        };
    });

    /// <summary>The screens lie over whatever the game's own camera shows.</summary>
    static void StackUICamera()
    {
        if (Camera.Main is { } main && UIRoot.Instance is { } root && root.uiCamera.Exists()) main.Stack.Add(root.uiCamera);
        else DLog.LogWarning("[GameLauncher] The UI camera could not be put over the main camera.");
    }
}
