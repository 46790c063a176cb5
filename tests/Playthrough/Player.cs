using System.Numerics;
using Engine;
using Engine.UI.Controls;
using FrameWork;
using GamePlay.Battle;
using GamePlay.Panel.Battle;

namespace Playthrough;

/// <summary>
/// Plays like a person: keeps his distance, stops to shoot, sees to his errands in between, and taps what a screen offers him. He
/// decides some seven times a second.
/// </summary>
sealed class Player(bool tapsAtRandom)
{
    const float Reaction = 0.15f;
    const float TapPause = 0.6f;

    /// <summary>What one taps only after a while, when nothing else has helped.</summary>
    static readonly string[] Unwanted = ["btnGiveUp", "btnExit"];

    readonly Hands hands = new();
    readonly Fighter fighter = new();
    readonly List<Button> buttons = [];
    float untilDecision, untilTap;

    public void Play(float seconds)
    {
        hands.Lift();
        untilTap -= seconds;
        if (tapsAtRandom && untilTap <= 0) TapAnywhere();
        if (!UIManager.Instance.IsForeFrontPanel(typeof(UIBattlePanel)))
        {
            hands.Steer(Vector2.Zero);
            if (untilTap <= 0) TapSomething();
            return;
        }
        untilDecision -= seconds;
        if (untilDecision > 0) return;
        untilDecision = Reaction;
        BattleManager battle = BattleManager.Instance;
        bool canAct = battle is { inBattle: true, IsPause: false, IsFinish: false } && battle.units.GetPlayerChar() is { dead: false };
        hands.Steer(canAct ? fighter.Decide() : Vector2.Zero);
    }

    void TapAnywhere()
    {
        untilTap = TapPause;
        hands.Press(new(Dice.Looks.Int(0, Screen.Width), Dice.Looks.Int(0, Screen.Height)));
    }

    /// <summary>On a screen in front of the battle: any button that can be used.</summary>
    void TapSomething()
    {
        untilTap = TapPause;
        buttons.Clear();
        UIRoot.Instance.Owner.GetAllBelow(buttons);
        buttons.RemoveAll(static button => !button.Interactable || IsOfHud(button));
        if (Dice.Looks.Int(0, 8) > 0 && buttons.Exists(IsWanted)) buttons.RemoveAll(static button => !IsWanted(button));
        if (buttons.Count == 0) return;
        Button chosen = buttons[Dice.Looks.Int(0, buttons.Count)];
        hands.Press(UIRoot.Instance.uiCamera.WorldToScreen(chosen.Owner.FromLocal((chosen.Rect.Min + chosen.Rect.Max) / 2)));
    }

    static bool IsWanted(Button button) => !Unwanted.Contains(button.Name);

    static bool IsOfHud(Button button) =>
        UIManager.Instance.GetOpenPanel<UIBattlePanel>()?.PanelObj is { } hud && (button.Owner == hud || button.Owner.IsBelow(hud));
}
