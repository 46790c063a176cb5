using System.Diagnostics;
using System.Numerics;
using Engine;
using FrameWork;
using GamePlay.Battle;
using GamePlay.Manager;
using GamePlay.Panel;

namespace Playthrough;

// The game in rough hands. Whatever they do, it must go on, and pay once.
sealed partial class Session
{
    /// <summary>Time to get from anywhere into the lobby, and from there into a battle.</summary>
    const int WaySeconds = 120;

    /// <summary>After this time the hero must have moved.</summary>
    const int StepSeconds = 2;

    /// <summary>Each disturbance comes once in so many frames.</summary>
    const int DisturbEvery = 1800;

    /// <summary>The longest frame that a window gives the game.</summary>
    const float Hitch = 0.1f;

    /// <summary>Taps at random from the first frame on, then plays on as usual.</summary>
    public async Task<Report> PlayRoughly()
    {
        errors = 0;
        long start = Stopwatch.GetTimestamp();
        Presses presses = new();
        Ledger ledger = new(presses);
        Rules rules = new();
        RoughPlay rough = new();
        Diary diary = new();
        Watch watch = new(options.Seed, ComplainOfBreach);
        Measure measure = new();
        Leftovers leftovers = new(rough);
        MessageCenter.Register(MessageConst.PanelOpen, OpenLedger);
        MessageCenter.Register(MessageConst.PanelOpen, ComeHome);
        for (double end = Time.Elapsed + options.Limit; Time.Elapsed < end;)
        {
            await measure.Frame(Step);
            Disturb();
            rough.Play(Time.Delta);
            Look();
        }
        rough.Stop();
        bool plays = await Go(new(goesHome: true), IsAtHome);
        if (plays) Rest();
        plays = plays && await Go(new(), IsFighting) && await CanSteer();
        if (!plays) Log.Error($"The game doesn't play on. Open: {screens}");
        diary.Close();
        measure.Close();
        return SumUp(options.Chapter.First, options.Seed, false, [], plays ? "plays" : "stuck", options.Limit, start, diary, watch, measure);

        // From here on only the game itself changes what the player has.
        void OpenLedger(object[] args)
        {
            if (args[0] as Type != typeof(UILoadBattlePanel) && args[0] as Type != typeof(UIMain)) return;
            MessageCenter.UnRegister(MessageConst.PanelOpen, OpenLedger);
            ledger.Open();
        }

        void ComeHome(object[] args)
        {
            if (args[0] as Type == typeof(UIMain)) Patron.Visit();
        }

        void Look()
        {
            ledger.Check();
            rules.Check();
            watch.Look(false);
            leftovers.Look();
            album?.Look();
            presses.Look();
        }

        async Task<bool> Go(Player player, Func<bool> hasArrived)
        {
            for (double latest = Time.Elapsed + WaySeconds; !hasArrived(); Look())
            {
                if (Time.Elapsed > latest) return false;
                await Step();
                player.Play(Time.Delta);
            }
            return true;
        }

        async Task<bool> CanSteer()
        {
            PlayerCharState hero = BattleManager.Instance.units.GetPlayerChar()!;
            Vector2 place = hero.GetPosition();
            Hands hands = new();
            for (double latest = Time.Elapsed + StepSeconds; Time.Elapsed < latest; Look())
            {
                hands.Steer(new(Time.Elapsed < latest - StepSeconds / 2 ? 1 : -1, 0));
                await Step();
                if (MathF.Abs(hero.GetPosition().X - place.X) > 0.5f) return true;
            }
            return false;
        }
    }

    /// <summary>Now and then the device does something, too.</summary>
    void Disturb()
    {
        switch (Player.Whims.Int(0, DisturbEvery))
        {
            case 0: host.Pause(true); break;
            case 1: host.Pause(false); break;
            case 2: host.LowMemory(); break;
            case 3: host.SoundCardChanged(); break;
            case 4: (host as HeadlessHost)?.SetClock(host.Now.AddHours(Player.Whims.Int(-50, 100))); break;
            case 5: (host as HeadlessHost)?.Frame(Hitch); break;
        }
    }

    static bool IsAtHome() => BattleManager.Instance is { inBattle: false } && UIManager.Instance.IsForeFrontPanel(typeof(UIMain));

    static bool IsFighting() => BattleManager.Instance is { inBattle: true, IsPause: false } && UIManager.Instance.IsForeFrontPanel(typeof(UIBattlePanel));

    /// <summary>A player without power waits until it has come back. Moving the clock wouldn't help him. Gives the seconds.</summary>
    double Rest()
    {
        double start = Time.Elapsed;
        while (host is HeadlessHost fast && MoneyManager.Instance.GetMoneyNum(MoneyType.Power) < Constants.POWER_BATTLE_COST) fast.Frame(1);
        return Time.Elapsed - start;
    }
}
