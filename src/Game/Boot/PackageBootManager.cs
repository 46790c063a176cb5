using System.Collections;
using Boot.Patch;
using Engine.Assets;
using Engine.Templates;

namespace Boot;

/// <summary>Makes the game's content ready while the patch window shows how far it is.</summary>
public sealed class PackageBootManager : Component
{
    const string PackageName = "DefaultPackage";
    const string WindowTemplate = "Assets/Resources/Prefabs/PatchWindow.prefab";

    /// <summary>What the lobby needs, loaded while the bar still runs. It stays: the player comes back after each battle.</summary>
    internal static readonly string[] Lobby =
    [
        GameLauncher.GameScene,
        .. GameManager.LobbyPool,
        "Assets/Bundles/Prefabs/UI/UIDefaultBg.prefab",
        "Assets/Bundles/Prefabs/UI/UILoadingWaiting.prefab",
        "Assets/Bundles/Prefabs/UI/Main/UIMain.prefab",
        "Assets/Bundles/Prefabs/UI/Main/UIBottom.prefab",
        "Assets/Bundles/Audio/Bgm/bg1",
    ];

    PatchOperation? operation;
    int loaded;

    /// <summary>A routine for the launcher. The callback comes when the package is ready.</summary>
    public IEnumerator Init(Action callback)
    {
        // All that comes before the lobby speaks to the player, too, from this window on.
        LocalizationManager.Init();
        ((Template)AssetLoader.Find(GameStart.BuiltIn)!.Load(WindowTemplate).Asset!).Instantiate();
        // Learning the records' classes takes the serialiser long. It does so beside the start, before the saves are read.
        Task.Run(static () => SaveJson.Practise(GameSaveManager.GetSaveDataTypes()));
        operation = new(PackageName, HostServerConfig.Address == "" ? PlayMode.Offline : PlayMode.Host);
        while (!operation.IsDone)
        {
            yield return null;
            operation.Update();
            LoadAhead();
        }
        AssetLoader.Default = AssetLoader.Find(PackageName);
        // Unpacking leaves much garbage, and as long as nothing moves nobody sees a halt.
        App.CleanUp();
        callback();
    }

    /// <summary>
    /// To be called when the game has started. Only then content that a server has brought is kept: until it has shown that the game starts with it, the older
    /// one may be needed again.
    /// </summary>
    public void KeepContent() => operation?.Package?.Keep();

    /// <summary>
    /// To be called when something else keeps the player from his game, such as the account server. If he quits now, new content isn't taken for the cause, and
    /// the next start tries it again.
    /// </summary>
    public void ExcuseContent() => operation?.Package?.Excuse();

    protected override void OnDestroyed() => operation?.Dispose();

    /// <summary>One asset a frame, so that the bar runs evenly.</summary>
    void LoadAhead()
    {
        if (loaded < Lobby.Length && AssetLoader.Find(PackageName) is { IsVerified: true } package) package.Load(Lobby[loaded++]);
    }
}
