using System.Diagnostics;
using Boot;
using Engine;
using Engine.Assets;
using Engine.Desktop;
using Engine.Drawing;
using FrameWork;
using GamePlay.Battle;
using GamePlay.Manager;
using GamePlay.Panel;
using Playthrough.Life;

namespace Playthrough;

/// <summary>A running game with somebody who plays it.</summary>
sealed partial class Session : IDisposable
{
    const int StartSeconds = 60;

    readonly Options options;
    readonly Host host;
    readonly Album? album;
    readonly Film? film;
    readonly Recorder? recorder;
    readonly DrawList picture = new();
    readonly Screens screens = new();
    readonly Popups popups = new();
    readonly SaveFolder saves;
    int errors;

    /// <summary>Seconds from one to the next.</summary>
    float Frame => 1f / options.Rate;

    /// <summary>Of a tour whose longest frames are asked for.</summary>
    Measure? tourMeasure;

    public Session(Options options)
    {
        this.options = options;
        saves = new(options);
        Settings settings = Settings.Load(options.Settings);
        Screen.Choose(settings.ScreenSize.Width, settings.ScreenSize.Height);
        float shape = options.WindowShape.Width / options.WindowShape.Height;
        if (options.Shots != null) album = new(options.Shots, new(saves.Home, settings.Content, 0.5f) { WindowShape = shape });
        if (album != null && options.Film.To > 0) film = new(options.Shots!, album.Host, options.Film.From, options.Film.To);
        host = album?.Host as Host
            ?? (options.Window
                ? new DesktopHost(saves.Home, settings.Content, "Kestrune")
                : new HeadlessHost(saves.Home, settings.Content) { WindowShape = shape });
        if ((options.Date ?? saves.Today) is { } date) (host as HeadlessHost)?.SetClock(date.AddHours(12));
        if (options.Language is { } language) (host as HeadlessHost)?.SetLanguage(language);
        Log.Written += OnLog;
        if (options.Sound != null) recorder = new(options.Sound);
        Seed(options.Seed);
        Dice.Play.Seed(options.Seed);
        if (options.Tour || options.Match || options.Level > 1 || options.Weapon > 0) MessageCenter.Register(MessageConst.PanelOpen, PrepareOnce);
        GameStart.Begin(settings);
        // Another thread checks the content, and the machine decides how many frames that takes: they are as long as all before a battle.
        (host as HeadlessHost)?.WaitFor(static () => AssetLoader.Default != null, Time.Step);
    }

    /// <summary>Lets somebody play: at once and as fast as it goes, or in real time as long as the window is open.</summary>
    public void Run(Func<Task> play)
    {
        Task playing = Play();
        if (host is DesktopHost window) window.Run();
        if (playing.IsCompleted) playing.GetAwaiter().GetResult();

        async Task Play()
        {
            try { await play(); }
            finally { App.Quit(); }
        }
    }

    public async Task<Report> PlayBattle(int seed)
    {
        errors = 0;
        long start = Stopwatch.GetTimestamp();
        Seed(seed);
        Diary diary = new();
        Watch watch = new(seed, ComplainOfBreach);
        Measure measure = new();
        int goal = options.Data == null ? options.Chapter.First : int.MaxValue;
        Player player =
            new(goal, isCareless: options.Careless, revives: options.Revives, lovesVehicles: options.Drive, tools: options.Only, favourite: options.Weapon);
        if (options.Match) await EnterMatch();
        double latest = Time.Elapsed + StartSeconds;
        bool hasShopped = false, hasCompany = false;
        while (BattleManager.Instance is not { inBattle: true })
        {
            if (Time.Elapsed > latest) throw new TimeoutException($"The battle didn't begin. Open: {screens}");
            await Step();
            // He looks first whether his progress has come from the other device.
            if (IsOnline) Thread.Sleep(1);
            await TakeProgressAlong();
            if (IsOnline && IsAtHome() && !GameSaveManager.Instance.CloudReady) continue;
            player.Play(Time.Delta);
            album?.Look();
            if (!IsAtHome()) continue;
            if (!hasCompany) Companions.Choose(seed);
            hasCompany = true;
            latest += Rest();
            if (options.Spends)
            {
                hasShopped |= new DailyPlayer(false).Rest();
                continue;
            }
            if (!Outfitter.HasWork) continue;
            hasShopped = true;
            Visitor shopper = new(Look);
            await shopper.GoHome();
            await Outfitter.Visit(shopper);
            await shopper.GoHome();
            latest = Time.Elapsed + StartSeconds;
        }
        IReadOnlyList<string> before = popups.Take();
        player.Begin();
        ChooseSpeed();
        Seed(seed);
        int chapter = BattleManager.Instance.data.ChapterId;
        // Screens hold the battle's own time: a player who is stuck in one must come to an end as well.
        latest = Time.Elapsed + options.Limit;
        while (BattleManager.Instance.inBattle && Time.Elapsed < latest)
        {
            await measure.Frame(Step);
            // The frame that leaves the battle loads the lobby.
            if (!BattleManager.Instance.inBattle) measure.ForgetLast();
            player.Play(Time.Delta);
            diary.Look();
            watch.Look(diary.HasShip);
            album?.Look();
            film?.Look();
        }
        film?.End();
        diary.Close();
        measure.Close();
        if (options.Frames) Tell(measure);
        string result = BattleManager.Instance.inBattle && diary.Result != "win" ? "timeout" : diary.Result;
        return SumUp(chapter, seed, hasShopped, before, result, diary.Seconds, start, diary, watch, measure);
    }

    /// <param name="start">The moment when it began on the clock of this machine.</param>
    Report SumUp(int chapter, int seed, bool hasShopped, IReadOnlyList<string> popups, string result, double seconds, long start,
        Diary diary, Watch watch, Measure measure) =>
        new(chapter, seed, hasShopped, popups, result, Math.Round(seconds, 1), Math.Round(Stopwatch.GetElapsedTime(start).TotalSeconds, 1),
            diary.Kills, diary.Cards, diary.Loot, diary.Rescued, diary.Missing, diary.Rides, diary.Jumps, diary.Vaults, diary.Missions, diary.MissionsDone,
            diary.Tutorial, watch.Breaches, watch.Cover.Seconds, errors, measure.Median, measure.P99, measure.BytesPerFrame,
            diary.Boss, diary.LastStand, diary.Balance, diary.Wounds, diary.Match);

    /// <summary>He presses the button until the battle is as fast as he wants it, and owns the card that this takes.</summary>
    void ChooseSpeed()
    {
        BattleManager battle = BattleManager.Instance;
        if (!battle.data.SpeedList.Contains(options.Speed)) battle.data.SpeedList.AddRange(Constants.LIFE_SUPREME_BATTLE_SPEEDS);
        if (!battle.data.SpeedList.Contains(options.Speed)) throw new ArgumentException($"No battle has speed {options.Speed}.");
        while (battle.data.Speed != options.Speed) battle.ChangeSpeed();
    }

    static void Seed(int seed)
    {
        Player.Whims.Seed(seed);
        BattleManager.FixedSeed = seed;
    }

    static void Tell(Measure measure)
    {
        foreach (string frame in measure.Longest) Console.Error.WriteLine(frame);
    }

    async Task EnterMatch()
    {
        Visitor visitor = await EnterLobby();
        await visitor.GoHome();
        // A day has fewer than he may be asked for.
        RobotDataManager.Instance.PvpCount = 0;
        await visitor.Open<UIPvp>("btnPvp");
        await visitor.Tap("btnStart");
    }

    /// <summary>A frame that the player only looks at.</summary>
    async ValueTask Look()
    {
        await (tourMeasure?.Frame(Step) ?? Step());
        if (IsOnline) Thread.Sleep((int)(1000 * Frame));
        album?.Look();
    }

    /// <summary>The player closes the window, and waits until it is gone.</summary>
    public void Dispose()
    {
        recorder?.Dispose();
        host.Close();
        while (IsOnline && host is HeadlessHost fast && !host.HasFinished)
        {
            fast.Frame(Frame);
            Thread.Sleep(1);
        }
        Log.Written -= OnLog;
        host.Dispose();
        saves.Dispose();
    }

    /// <summary>The lobby or the first battle is about to open: everything about the player is there, and nothing of it has been used.</summary>
    void PrepareOnce(object[] args)
    {
        bool isFighting = args[0] as Type == typeof(UILoadBattlePanel);
        if (!isFighting && args[0] as Type != typeof(UIMain)) return;
        MessageCenter.UnRegister(MessageConst.PanelOpen, PrepareOnce);
        if (options.Tour || options.Match) ChapterManager.Instance.ChangeChapter(Math.Max(ChapterManager.Instance.ChapterId, Veteran.ChapterOf(options.Level)));
        // Whoever has come further by himself stays as he is.
        if (options.Level > AccountManager.Instance.PlayerLv) Veteran.Prepare(options.Level);
        if (isFighting && !options.Tour) Veteran.Spend();
        if (options.Weapon > 0) Specialist.Prepare(options.Weapon);
    }

    /// <summary>
    /// Outside of battles a frame has one physics step: how many frames it took to get into a battle changes nothing in it.
    /// Ends with the next frame. Without a window it comes at once; where its cost is asked for, with all that a window's does, but for showing it.
    /// </summary>
    ValueTask Step()
    {
        if (host is not HeadlessHost fast)
        {
            // Whoever watches may look at something else: the one who plays is still there.
            host.Focus(true);
            return new(MainThread.NextFrame());
        }
        float frame = BattleManager.Instance is { inBattle: true } ? Frame : Time.Step;
        fast.Frame(frame);
        recorder?.Listen(frame);
        if (options.Draws) Camera.DrawAll(picture);
        return ValueTask.CompletedTask;
    }

    void OnLog(LogLevel level, string text)
    {
        if (level == LogLevel.Error) Complain(text);
    }

    void ComplainOfBreach(string breach, string text)
    {
        album?.Take(breach);
        Complain(text);
    }

    void Complain(string text)
    {
        errors++;
        Console.Error.WriteLine(text);
    }
}
