using System.Numerics;
using Engine;
using Engine.Input;
using Engine.UI.Controls;
using FrameWork;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Playthrough;

/// <summary>
/// Somebody who taps before he looks: fast, twice, with two fingers, while screens come and go. Between his fits he plays on,
/// lets himself be beaten or runs away, so that he gets to see every screen.
/// </summary>
sealed class RoughPlay
{
    const float LongestPause = 0.4f;
    const float ShortestPhase = 1;
    const float LongestPhase = 12;

    /// <summary>One time in so many he looks for the next battle; until then he tries what the lobby has.</summary>
    const int Homeliness = 30;

    /// <summary>Found less often than other buttons, or he would see little of a battle.</summary>
    static readonly string[] Rare = ["btnPause", "btnBag", "btnExit"];

    static readonly Key[] Others = [Key.Backspace, Key.Space, Key.B, Key.H, Key.R, Key.V, Key.X, Key.Digit1, Key.Digit2, Key.Digit3];

    readonly Hands hands = new();
    readonly Fingers fingers = new();
    readonly Player fighter = new();
    readonly Player runaway = new(goesHome: true);
    BattleData? battle;
    Player? calm;
    bool isCalm, wantsToFight;
    float untilChange, untilTap;

    public void Play(float seconds)
    {
        // It deletes the player and ends the game.
        if (UIManager.Instance.GetOpenPanel<UISetting>() is { } settings) settings.PanelObj!.FindBelow("btnDel")!.Get<Button>()!.Interactable = false;
        fingers.Move();
        untilChange -= seconds;
        if (untilChange <= 0 && fingers.AreIdle)
        {
            untilChange = Player.Whims.Float(ShortestPhase, LongestPhase);
            isCalm = !isCalm;
            wantsToFight = Player.Whims.Int(0, Homeliness) == 0;
            hands.Steer(Vector2.Zero);
        }
        if (isCalm && BattleManager.Instance is { inBattle: true } manager) PlayOn(manager, seconds);
        else if (fingers.AreIdle) Fiddle(seconds);
    }

    public void Stop()
    {
        fingers.LetGo();
        hands.Steer(Vector2.Zero);
    }

    void PlayOn(BattleManager manager, float seconds)
    {
        if (battle != manager.data)
        {
            battle = manager.data;
            calm = Player.Whims.Int(0, 4) switch { 0 => null, 1 => runaway, _ => fighter };
        }
        (manager.IsPause || manager.IsFinish ? fighter : calm)?.Play(seconds);
    }

    void Fiddle(float seconds)
    {
        untilTap -= seconds;
        if (untilTap > 0) return;
        untilTap = Player.Whims.Float(0, LongestPause);
        fingers.Fiddle(Somewhere(), Somewhere());
        if (Player.Whims.Int(0, 10) == 0) Hands.Strike(Others[Player.Whims.Int(0, Others.Length)]);
        else if (Player.Whims.Int(0, 4) == 0) Hands.Strike(Key.Escape);
        else if (wantsToFight || !UIManager.Instance.IsForeFrontPanel(typeof(UIMain))) Hands.Strike(Key.Enter);
    }

    /// <summary>On a button that can be used, or anywhere at all.</summary>
    Vector2 Somewhere()
    {
        List<Button> buttons = Hands.FindButtons();
        if (buttons.Count > 0 && Player.Whims.Int(0, 3) == 0) buttons.Clear();
        bool stays = Player.Whims.Int(0, 10) > 0;
        buttons.RemoveAll(button => !button.Interactable || stays && Rare.Contains(button.Name) || !wantsToFight && button.Name == "btnPlay");
        return buttons.Count == 0
            ? new(Player.Whims.Int(0, Screen.Width), Player.Whims.Int(0, Screen.Height))
            : Hands.PlaceOf(buttons[Player.Whims.Int(0, buttons.Count)]);
    }
}
