using Engine.Audio;
using Engine.Drawing;
using Engine.Templates;

namespace Game.Tests.FrameWork;

/// <summary>Resources, pools, sounds and what the player has unlocked.</summary>
public sealed class ServiceTests : IDisposable
{
    const string Crate = "Assets/Crate.prefab";

    readonly Stage stage = new Stage()
        .Template(Crate, """<Object name="Crate"/>""")
        .Template("Assets/Barrel.prefab", """<Object name="Barrel"/>""")
        .Template("Assets/Fire.prefab", """<Object><ParticleSystem rate="60" loop="true"/><Object><TrailRenderer/></Object></Object>""")
        .Table("Sound", """{"once": {"Name": "once", "IsOnly": true}, "again": {"Name": "again", "IsOnly": true, "IsReplay": true}}""")
        .Table("FunctionUnlock", """{"Weapon": {"ID": "Weapon", "Param1": "PlayerLv", "ParamArgs1": [3]}}""")
        .Sound("ui_click").Sound("ui_select").Sound("ui_tips").Sound("once").Sound("again").Sound("shot").Sound("levelUp").Music("camp").Music("fight")
        .Open();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Loads_that_overlap_share_one_asset()
    {
        List<Template?> got = [];
        ResourceManager.Instance.LoadAssetAsync<Template>(Crate, got.Add);
        ResourceManager.Instance.LoadAsset<Template>(Crate, got.Add);
        stage.Host.Run(0.2);
        Assert.Equal(2, got.Count);
        Assert.NotNull(got[0]);
        Assert.Same(got[0], got[1]);

        // One of the two still has it.
        ResourceManager.Instance.ReleaseAsset(Crate);
        ResourceManager.Instance.UnloadUnusedAsync();
        ResourceManager.Instance.LoadAsset<Template>(Crate, got.Add);
        Assert.Same(got[0], got[2]);
        for (int i = 0; i < 2; i++) ResourceManager.Instance.ReleaseAsset(Crate);
        ResourceManager.Instance.UnloadUnusedAsync();
        ResourceManager.Instance.LoadAsset<Template>(Crate, got.Add);
        Assert.NotSame(got[0], got[3]);

        List<Template?> missing = [];
        for (int i = 0; i < 3; i++) ResourceManager.Instance.LoadAssetAsync<Template>("Assets/Nothing.prefab", missing.Add);
        stage.Host.Run(0.2);
        Assert.Equal([null, null, null], missing);
    }

    [Fact]
    public void One_who_fails_with_an_asset_keeps_it_from_nobody_else()
    {
        List<Template?> got = [];
        ResourceManager.Instance.LoadAssetAsync<Template>(Crate, _ => throw new InvalidOperationException("on purpose"));
        ResourceManager.Instance.LoadAssetAsync<Template>(Crate, got.Add);
        stage.Host.Run(0.2);
        Assert.NotNull(Assert.Single(got));
        Assert.Single(stage.Errors);
    }

    [Fact]
    public void A_pool_hands_out_what_came_back_and_ends_with_the_battle()
    {
        int ready = 0;
        PoolManager.PreLoad([Crate], () => ready++, EPoolType.Battle);
        stage.Host.Run(0.2);
        PoolManager.PreLoad([Crate, "Assets/Barrel.prefab"], () => ready++, EPoolType.Battle);
        stage.Host.Run(0.2);
        Assert.Equal(2, ready);
        // One waits already and still sleeps.
        SceneObject waiting = Assert.Single(PoolManager.Instance.Owner.Find("Crate")!.Children);
        Assert.False(waiting.IsOn);

        SceneObject first = PoolManager.Get(Crate, EPoolType.Battle)!;
        Assert.Same(waiting, first);
        first.LocalScale = new(3, 3);
        PoolManager.Release(first);
        PoolManager.Release(first);
        Assert.False(first.IsOn);
        SceneObject second = PoolManager.Get(Crate, EPoolType.Battle)!, third = PoolManager.Get(Crate, EPoolType.Battle)!;
        Assert.Same(first, second);
        Assert.NotSame(second, third);
        Assert.Equal((true, Vector2.One), (second.IsOn, second.LocalScale));

        PoolManager.ExitBattle();
        stage.Host.Frame();
        Assert.False(second.Exists() || third.Exists());
        Assert.NotNull(PoolManager.Get(Crate, EPoolType.Battle));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Effects_stand_still_with_the_battle_but_never_for_the_next_who_takes_them()
    {
        SceneObject fire = PoolManager.Get("Assets/Fire.prefab", EPoolType.Battle)!;
        (ParticleSystem sparks, TrailRenderer trail) = (fire.Get<ParticleSystem>()!, fire.Children[0].Get<TrailRenderer>()!);
        float lifetime = trail.Lifetime;
        stage.Host.Run(0.2);
        int before = sparks.Count;
        PoolManager.BattlePause();
        stage.Host.Run(0.2);
        Assert.Equal(before, sparks.Count);
        Assert.True(trail.Lifetime > 1000 * lifetime);

        PoolManager.Release(fire);
        PoolManager.BattleResume();
        Assert.Same(fire, PoolManager.Get("Assets/Fire.prefab", EPoolType.Battle));
        // Once more, with no pause between.
        PoolManager.Release(fire);
        Assert.Same(fire, PoolManager.Get("Assets/Fire.prefab", EPoolType.Battle));
        sparks.Clear();
        stage.Host.Run(0.2);
        Assert.True(sparks.Count > 0);
        Assert.Equal(lifetime, trail.Lifetime, 0.001f);
    }

    [Fact]
    public void A_sound_of_which_there_is_only_one_gives_way_or_takes_over()
    {
        AudioMgr audio = AudioMgr.Instance;
        Play("once", "again", "shot", "shot");
        Assert.Equal(3, Playing().Length);
        stage.Host.Run(0.5);
        float[] before = [.. Playing().Select(source => source.Time)];
        Play("once", "again", "shot");
        // "once" ran on, "again" began anew, a second shot joined the first.
        Assert.Equal(4, Playing().Length);
        Assert.Equal(2, Playing().Count(source => source.Time >= before[0]));

        audio.PauseAllSounds();
        Assert.Empty(Playing());
        Play("once");
        Assert.Empty(Playing());
        audio.ResumeAllSounds();
        Assert.Equal(4, Playing().Length);

        void Play(params string[] names)
        {
            foreach (string name in names) audio.PlaySound(name);
            stage.Host.Run(0.05, 0.001f);
        }
    }

    [Fact]
    public void A_loop_that_ends_while_its_clip_still_loads_is_never_heard()
    {
        AudioMgr audio = AudioMgr.Instance;
        audio.PlaySound("once", isLoop: true);
        audio.StopSound("once");
        audio.PlaySound("shot", isLoop: true);
        audio.StopAllSounds();
        stage.Host.Run(0.2);
        Assert.Empty(Playing());
        audio.PlaySound("again", isLoop: true);
        audio.StopSound("again");
        audio.PlaySound("again", isLoop: true);
        stage.Host.Run(0.2);
        Assert.Single(Playing());
    }

    [Fact]
    public void One_tap_makes_one_sound()
    {
        foreach (string name in (string[])["ui_click", "ui_select", "ui_tips"]) AudioMgr.Instance.PlaySound(name);
        stage.Host.Frame();
        Assert.Equal("ui_tips", Assert.Single(Playing()).Clip!.Name);
    }

    [Fact]
    public void The_music_asked_for_last_plays_however_long_another_takes_to_load()
    {
        AudioMgr audio = AudioMgr.Instance;
        audio.PlayMusic("camp");
        stage.Host.Run(0.1);
        audio.PlayMusic("fight");
        audio.PlayMusic("camp");
        stage.Host.Run(0.7);
        Assert.Equal("camp", Music.Clip!.Name);
        audio.PlayMusic("fight");
        stage.Host.Run(0.3);
        Assert.Equal("camp", Music.Clip.Name);
        Assert.InRange(Music.Volume, 0.2f, 0.6f);
        stage.Host.Run(0.4);
        Assert.Equal(("fight", 1), (Music.Clip.Name, Music.Volume));
    }

    [Fact]
    public void The_music_steps_back_for_a_jingle_and_a_new_piece_waits_for_its_end()
    {
        AudioMgr audio = AudioMgr.Instance;
        audio.PlayMusic("camp");
        audio.PlaySound("shot");
        stage.Host.Run(0.5);
        Assert.Equal(1, Music.Volume);
        audio.PlaySound("levelUp");
        stage.Host.Run(0.6);
        Assert.InRange(Music.Volume, 0.05f, 0.2f);
        audio.PlayMusic("fight");
        stage.Host.Run(0.3);
        Assert.Equal("camp", Music.Clip!.Name);
        stage.Host.Run(0.2);
        Assert.Equal(("fight", 1), (Music.Clip.Name, Music.Volume));
        Assert.InRange(Music.Time, 0, 0.2f);
    }

    [Fact]
    public void The_music_plays_on_through_a_jingle_that_nobody_hears()
    {
        AudioMgr audio = AudioMgr.Instance;
        audio.PlayMusic("camp");
        stage.Host.Run(0.5);
        audio.PlaySound("levelUp");
        stage.Host.Run(0.3);
        Assert.InRange(Music.Volume, 0, 0.6f);
        audio.MuteSound(true);
        stage.Host.Run(0.5);
        Assert.Equal(1, Music.Volume);
    }

    [Fact]
    public void A_machine_that_is_short_of_memory_during_a_pause_takes_no_sound_away()
    {
        AudioMgr audio = AudioMgr.Instance;
        audio.PlaySound("shot", isLoop: true);
        stage.Host.Run(0.1);
        audio.PauseAllSounds();
        audio.ClearCache();
        audio.ResumeAllSounds();
        Assert.Single(Playing());
    }

    [Fact]
    public void The_music_is_softer_while_the_battle_stands_still()
    {
        AudioMgr audio = AudioMgr.Instance;
        audio.PlayMusic("camp");
        stage.Host.Run(0.1);
        audio.PauseAllSounds();
        stage.Host.Run(0.6);
        Assert.Equal(0.5f, Music.Volume);
        audio.ResumeAllSounds();
        stage.Host.Run(0.6);
        Assert.Equal(1, Music.Volume);
    }

    [Fact]
    public void A_crowd_starts_the_same_sound_once_in_60_ms()
    {
        AudioMgr audio = AudioMgr.Instance;
        for (int i = 0; i < 12; i++)
        {
            audio.PlaySound3D("shot", default);
            stage.Host.Frame(0.01f);
        }
        Assert.Equal(2, Playing().Length);
    }

    static AudioSource Music => AudioMgr.Instance.Get<AudioSource>()!;

    static AudioSource[] Playing()
    {
        List<AudioSource> sources = [];
        AudioMgr.Instance.Owner.GetAllBelow(sources);
        return [.. sources.Where(source => source.IsPlaying)];
    }

    [Fact]
    public void Features_unlock_once_and_tell_it_unless_the_game_is_starting()
    {
        int level = 1;
        List<EFunction> announced = [];
        MessageCenter.Register(MessageConst.NewFunctionUnlock, args => announced.AddRange((List<EFunction>)args[0]));
        FunctionUnlockMgr unlocks = FunctionUnlockMgr.Instance;
        unlocks.SetCheckFunc((param, args) => param == EParamType.None || level >= args![0]);
        unlocks.SetCheck2Func(_ => true);
        unlocks.Init();
        bool isWaiting = true;
        RedDotMgr.Instance.Init();
        RedDotMgr.Instance.SetCheckFunc(EFunction.Weapon, () => isWaiting);
        RedDotMgr.Instance.SetCheckFunc(EFunction.WeaponSkin, static () => true);

        unlocks.CheckAll(true);
        Assert.False(unlocks.IsUnlock(EFunction.Weapon) || RedDotMgr.Instance.IsRed(EFunction.Weapon));
        Assert.True(unlocks.IsUnlock(EFunction.Main));

        level = 3;
        unlocks.CheckAll(false);
        level = 1;
        unlocks.CheckAll(false);
        Assert.Equal([EFunction.Weapon], announced);
        Assert.True(unlocks.IsUnlock(EFunction.Weapon) && RedDotMgr.Instance.IsRed(EFunction.Weapon));
    }
}
