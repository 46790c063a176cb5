using System.Text;
using Boot;
using Engine.Assets;
using Engine.Audio;
using Engine.Templates;
using GamePlay.Panel;

namespace Game.Tests.Worlds;

/// <summary>The framework as the game starts it, with a package of the test's own.</summary>
sealed class Stage : IDisposable
{
    const string Scene = """
        <Scene>
          <Object name="Framework"><FrameCore/><TimerMgr/><ResourceManager/><AudioListener/><AudioMgr/></Object>
          <Object name="PoolManager"><PoolManager/></Object>
          <Object name="UIRoot">
            <UIRoot transCanvas="#canvas" canvasRoot="#canvas" canvasScaler="#canvas" transBottom="#bottom" transNormal="#normal" transTop="#top"
              uiCamera="#uiCamera" extShow="#stage" charShow="#stage"/>
            <Object key="uiCamera"><Camera order="1"/></Object>
            <Object key="canvas" rect="center 0 0 1080 1920"><Canvas camera="#uiCamera"/><CanvasScaler/>
              <Object key="bottom" rect="stretch"/><Object key="normal" rect="stretch"/><Object key="top" rect="stretch"/>
            </Object>
          </Object>
          <Object key="stage"/>
        </Scene>
        """;

    readonly List<PackedAsset> assets = [Text("Assets/Stage", AssetKinds.Scene, Scene)];

    readonly HashSet<string> tables = [];

    public HeadlessHost Host { get; } = new();

    /// <summary>Errors since the start.</summary>
    public string[] Errors => Host.Errors;

    public Stage Template(string path, string text) => Put(Text(path, AssetKinds.Template, text));

    public Stage Table(string name, string text)
    {
        tables.Add(name);
        return Put(Text(string.Format(ExcelManager.StreamingPath, $"Excel{name}Data"), AssetKinds.Text, text));
    }

    public Stage Sound(string name) => Silence("Sound/" + name);

    public Stage Music(string name) => Silence("Bgm/" + name);

    public Stage Open()
    {
        GameEnd.ComesWithHost();
        TemplateClasses.References = typeof(ReferenceCollector);
        TemplateClasses.Add(typeof(ReferenceCollector).Assembly);
        TemplateClasses.Add(typeof(GamePlay.Battle.Logic).Assembly);
        TemplateClasses.Add(typeof(GameManager).Assembly);
        Listeners.Connect();
        PackageWriter.Write(Host.DataFolder, "DefaultPackage", "1", [("all", assets)]);
        AssetPackage package = AssetLoader.FindOrCreate("DefaultPackage");
        package.Open(Host.DataFolder, new PlainBundleReader());
        AssetLoader.Default = package;
        Reload();
        package.LoadScene("Assets/Stage", SceneMode.Only);
        Host.Run(0.1);
        UIBase.RefreshStatic();
        return this;
    }

    public void Dispose()
    {
        Host.Dispose();
        Reload();
    }

    void Reload()
    {
        foreach (ITable table in Tables.All)
            if (tables.Contains(table.Name)) table.Reload();
    }

    Stage Put(PackedAsset asset)
    {
        assets.Add(asset);
        return this;
    }

    /// <summary>A second of it.</summary>
    Stage Silence(string path) => Put(new("Assets/Bundles/Audio/" + path, AssetKinds.Audio, new AudioClip(new short[AudioClip.Rate], 1).Write()));

    static PackedAsset Text(string path, string kind, string text) => new(path, kind, Encoding.UTF8.GetBytes(text));
}
