using System.Numerics;
using Engine;
using Engine.Input;
using Engine.UI.Controls;
using FrameWork;
using GamePlay.Battle;
using GamePlay.Manager;
using GamePlay.Panel;

namespace Playthrough;

/// <summary>
/// Plays like a person: keeps his distance, stops to shoot, sees to his errands in between, and taps what a screen offers him. He
/// decides some seven times a second.
/// </summary>
/// <param name="chapter">He fights in this chapter, even when the next one is open.</param>
/// <param name="goesHome">He wants to be in the lobby, and leaves whatever he finds himself in.</param>
/// <param name="isCareless">He never gets out of anybody's way.</param>
/// <param name="revives">He gets up again when he has fallen.</param>
/// <param name="lovesVehicles">He drives wherever he can.</param>
/// <param name="tools">What he plays with.</param>
/// <param name="favourite">The weapon whose cards he takes before all others.</param>
sealed class Player(int chapter = int.MaxValue, bool goesHome = false, bool isCareless = false,
    bool revives = false, bool lovesVehicles = false, Tools tools = Tools.Both, int favourite = 0)
{
    const float Reaction = 0.15f;

    /// <summary>He keeps an eye on what threatens him all the time.</summary>
    const float Glance = 0.05f;

    const float TapPause = 0.6f;

    /// <summary>He has a look at the lobby first, and at what a tutorial shows.</summary>
    const float LookPause = 1.5f;

    /// <summary>So often he taps before he tries what he doesn't want.</summary>
    const int Patience = 40;

    /// <summary>So many things he tries in the lobby before he looks for the way back to the next battle.</summary>
    const int Curiosity = 12;

    const string Revive = "btnRevive";

    /// <summary>
    /// What a fighter doesn't want: he plays with one life, unless he revives, doesn't leave a
    /// battle early, knows the things in his bag, and keeps his account.
    /// </summary>
    static readonly string[] Unwanted = [Revive, "btnExit", "btn_no", "btnSelf", "btnItem", "btnDel"];

    /// <summary>The ways out of a battle, and from another tab back to the first.</summary>
    static readonly string[] Exits = ["btnGiveUp", "btnExit", "ButtonPlay"];

    /// <summary>His own chance. Drawn from the game's, each new sound would make another player of him.</summary>
    public static DiceSource Whims { get; } = new();

    readonly Hands hands = new(tools);
    readonly Fighter fighter = new(isCareless, lovesVehicles);
    float untilDecision, untilGlance, untilTap;
    int taps;
    bool isHome;

    /// <summary>Whatever he did before, he begins a battle with free hands: the same seed is the same battle.</summary>
    public void Begin()
    {
        hands.Lift();
        (untilDecision, untilGlance, untilTap, taps) = (0, 0, 0, 0);
    }

    public void Play(float seconds)
    {
        hands.Lift();
        untilTap -= seconds;
        if (!UIRoot.Instance.Exists()) return;
        if (UIManager.Instance.GetOpenPanel<UIGuidePanel>() is { HoldsTouches: true } lesson)
        {
            hands.Steer(Vector2.Zero);
            if (untilTap > 0) return;
            untilTap = LookPause;
            Pupil.Follow(lesson, hands);
            return;
        }
        // It breaks into a battle, which waits behind it.
        if (UIManager.Instance.IsPanelOpen<UIAdBreak>())
        {
            hands.Steer(Vector2.Zero);
            if (untilTap <= 0) Tap<UIAdBreak>("btnShow");
            return;
        }
        if (!UIManager.Instance.IsForeFrontPanel(typeof(UIBattlePanel)))
        {
            hands.Steer(Vector2.Zero);
            if (untilTap <= 0) TapSomething();
            return;
        }
        taps = 0;
        if (goesHome)
        {
            if (untilTap <= 0) Tap<UIBattlePanel>("btnPause");
            return;
        }
        untilDecision -= seconds;
        if (BattleManager.Instance is not { inBattle: true, IsPause: false, IsFinish: false } battle
            || battle.units.GetPlayerChar() is not { dead: false } hero)
        {
            hands.Steer(Vector2.Zero);
            return;
        }
        if (untilDecision <= 0)
        {
            untilDecision = Reaction;
            fighter.Decide(hero);
        }
        untilGlance -= seconds;
        if (untilGlance <= 0)
        {
            untilGlance = Glance;
            fighter.Watch(hero);
        }
        Vector2 step = fighter.Step(hero);
        bool mustGetOut = step.Y != 0 && hero is { isInVehicle: true, CanGoLadder: false };
        hands.Steer(mustGetOut ? Vector2.Zero : step);
        if (mustGetOut && untilTap <= 0) Tap<UIBattlePanel>("btnVehicle");
    }

    /// <summary>On a screen: any button that can be used. In the lobby he goes for the next battle.</summary>
    void TapSomething()
    {
        bool wasHome = isHome;
        isHome = UIManager.Instance.IsForeFrontPanel(typeof(UIMain));
        if (isHome && !wasHome)
        {
            untilTap = LookPause;
            return;
        }
        List<Button> buttons = Hands.FindButtons();
        buttons.RemoveAll(button => !button.Interactable || IsOfHud(button) || !hands.CanPress(button));
        if (!isHome && taps > Curiosity && BattleManager.Instance is { inBattle: false })
        {
            GoBack(buttons);
            return;
        }
        if (buttons.Count == 0 || IsChoosing && !buttons.Exists(IsCard)) return;
        if (++taps < Patience && buttons.Exists(IsWanted)) buttons.RemoveAll(button => !IsWanted(button));
        Tap(FindBest(buttons) ?? buttons[Player.Whims.Int(0, buttons.Count)]);
    }

    /// <summary>To the lobby's first tab, or out of the screen that hides it.</summary>
    void GoBack(List<Button> buttons)
    {
        taps++;
        untilTap = TapPause;
        if (buttons.Find(static button => button.Name == "ButtonPlay" && Hands.IsInReach(button)) is { } tab) Tap(tab);
        else Hands.Strike(Key.Escape);
    }

    void Tap<TPanel>(string name) where TPanel : UIPanelBase => Tap(UIManager.Instance.GetOpenPanel<TPanel>()!.PanelObj!.FindBelow(name)!.Get<Button>()!);

    void Tap(Button button)
    {
        untilTap = TapPause;
        hands.Press(button);
    }

    /// <summary>The cards come one after the other, and can be taken when the last one is there.</summary>
    static bool IsChoosing => UIManager.Instance.IsForeFrontPanel(typeof(UIBattleLearnPanel));

    /// <summary>In the lobby the next battle; at a battle's end the way out; of cards the best.</summary>
    Button? FindBest(List<Button> buttons) =>
        UIManager.Instance.IsForeFrontPanel(typeof(UIMain)) ? buttons.Find(IsWayToBattle)
        : UIManager.Instance.IsForeFrontPanel(typeof(UIBattleResultPanel)) ? buttons.Find(IsChance) ?? buttons.Find(IsWayOut)
        : UIManager.Instance.IsForeFrontPanel(typeof(UIBattleBatteryMessage)) && !goesHome ? buttons.Find(static button => button.Name == "btn_yes")
        : IsChoosing ? ChooseCard(buttons)
        : null;

    /// <summary>Those of his favourite weapon first, then the rarest.</summary>
    Button? ChooseCard(List<Button> buttons) =>
        buttons.Where(IsCard).Zip(UIManager.Instance.GetOpenPanel<UIBattleLearnPanel>()!.Offer)
            .OrderByDescending(card => card.Second.GroupType == favourite).ThenByDescending(static card => card.Second.Quality).FirstOrDefault().First;

    static bool IsWayOut(Button button) => button.Name is "btnGiveUp" or "btnExfiltrate" or "btnGet";

    static bool IsCard(Button button) => button.Name == nameof(UIBattleLearnItem);

    /// <summary>
    /// From a chapter that is still locked, or isn't his, he goes back first. The lobby shows no way back to the battle that teaches the game.
    /// </summary>
    bool IsWayToBattle(Button button)
    {
        int goal = Math.Min(ChapterManager.Instance.ChapterId, Math.Max(chapter, 1));
        return button.Name == (ChapterManager.Instance.ViewChapter > goal ? "btnLeft" : "btnPlay");
    }

    bool IsWanted(Button button) => goesHome ? Exits.Contains(button.Name) : IsChance(button) || !Unwanted.Contains(button.Name);

    bool IsChance(Button button) => revives && button.Name == Revive;

    static bool IsOfHud(Button button) =>
        UIManager.Instance.GetOpenPanel<UIBattlePanel>()?.PanelObj is { } hud && (button.Owner == hud || button.Owner.IsBelow(hud));
}
