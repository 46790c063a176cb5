using System.Numerics;
using Engine;
using Engine.UI.Controls;
using FrameWork;
using GamePlay.Battle;
using GamePlay.Manager;
using GamePlay.Panel.Battle;
using GamePlay.Panel.Lobby;

namespace Playthrough;

/// <summary>
/// Plays like a person: keeps his distance, stops to shoot, sees to his errands in between, and taps what a screen offers him. He
/// decides some seven times a second.
/// </summary>
/// <param name="goesHome">He wants to be in the lobby, and leaves whatever he finds himself in.</param>
sealed class Player(bool goesHome = false)
{
    const float Reaction = 0.15f;
    const float TapPause = 0.6f;

    /// <summary>The ways out of a battle. Who wants to fight takes one only after a while, when nothing else has helped.</summary>
    static readonly string[] Exits = ["btnGiveUp", "btnExit"];

    readonly Hands hands = new();
    readonly Fighter fighter = new();
    readonly List<Button> buttons = [];
    float untilDecision, untilTap;

    public void Play(float seconds)
    {
        hands.Lift();
        untilTap -= seconds;
        if (!UIRoot.Instance.Exists()) return;
        if (!UIManager.Instance.IsForeFrontPanel(typeof(UIBattlePanel)))
        {
            hands.Steer(Vector2.Zero);
            if (untilTap <= 0) TapSomething();
            return;
        }
        if (goesHome)
        {
            if (untilTap <= 0) Tap(UIManager.Instance.GetOpenPanel<UIBattlePanel>()!.PanelObj!.FindBelow("btnPause")!.Get<Button>()!);
            return;
        }
        untilDecision -= seconds;
        if (untilDecision > 0) return;
        untilDecision = Reaction;
        BattleManager battle = BattleManager.Instance;
        bool canAct = battle is { inBattle: true, IsPause: false, IsFinish: false } && battle.units.GetPlayerChar() is { dead: false };
        hands.Steer(canAct ? fighter.Decide() : Vector2.Zero);
    }

    /// <summary>On a screen: any button that can be used. In the lobby he goes for the next battle.</summary>
    void TapSomething()
    {
        buttons.Clear();
        UIRoot.Instance.Owner.GetAllBelow(buttons);
        buttons.RemoveAll(static button => !button.Interactable || IsOfHud(button));
        if (Dice.Looks.Int(0, 8) > 0 && buttons.Exists(IsWanted)) buttons.RemoveAll(button => !IsWanted(button));
        if (buttons.Count == 0) return;
        Tap((IsInLobby ? buttons.Find(IsWayToBattle) : null) ?? buttons[Dice.Looks.Int(0, buttons.Count)]);
    }

    void Tap(Button button)
    {
        untilTap = TapPause;
        hands.Press(Hands.PlaceOf(button));
    }

    static bool IsInLobby => UIManager.Instance.IsForeFrontPanel(typeof(UIMain));

    /// <summary>From a chapter that is still locked he goes back first.</summary>
    static bool IsWayToBattle(Button button) => button.Name == (ChapterManager.Instance.ViewChapter > ChapterManager.Instance.ChapterId ? "btnLeft" : "btnPlay");

    bool IsWanted(Button button) => Exits.Contains(button.Name) == goesHome;

    static bool IsOfHud(Button button) =>
        UIManager.Instance.GetOpenPanel<UIBattlePanel>()?.PanelObj is { } hud && (button.Owner == hud || button.Owner.IsBelow(hud));
}
