using System.Numerics;
using Engine;
using Engine.Input;
using Engine.UI.Controls;
using FrameWork;
using GamePlay.Panel;

namespace Playthrough;

/// <summary>Somebody who looks around in the lobby. He taps what he sees, and whatever he waits for must come soon.</summary>
sealed class Visitor(Func<ValueTask> step)
{
    /// <summary>Longer between two taps than in a double tap.</summary>
    const double Breath = 0.5;

    const double Patience = 6;

    readonly Hands hands = new();

    /// <summary>Taps a button as soon as a finger would reach it, then waits a moment.</summary>
    /// <param name="name">The button's object, or one above it up to its screen, so that "goBox0" finds the button in that chest.</param>
    /// <param name="number">Which of several alike, from 0.</param>
    public async Task Tap(string name, int number = 0)
    {
        await Until(() => Find(name, number) != null, $"no button {name} to tap");
        await Tap(Find(name, number)!);
    }

    public async Task Tap(Button button)
    {
        hands.Press(Hands.PlaceOf(button));
        await step();
        hands.Lift();
        await Rest(Breath);
    }

    /// <summary>Taps a button and waits for the screen that it opens.</summary>
    public async Task Open<TPanel>(string button, int number = 0) where TPanel : UIPanelBase
    {
        await Tap(button, number);
        await Until(UIManager.Instance.IsPanelOpen<TPanel>, $"{button} didn't open {typeof(TPanel).Name}");
        await Rest(Breath);
    }

    /// <summary>Taps what costs something. Where it is gems he is asked, and agrees.</summary>
    public async Task Buy(string button)
    {
        await Tap(button);
        if (UIManager.Instance.IsPanelOpen<UIToggleBox>()) await Tap("btnOk");
    }

    /// <summary>Draws the page up with a finger until the next one would reach the button.</summary>
    public Task ScrollTo(string button) => ScrollUntil(() => Sees(button), $"no {button} further down");

    public async Task ScrollUntil(Func<bool> condition, string complaint)
    {
        Vector2 from = Screen.Size / 2, way = new(0, Screen.Height / 8f);
        for (double latest = Time.Elapsed + 2 * Patience; !condition();)
        {
            if (Time.Elapsed > latest) throw new TourException(complaint);
            hands.Drag(from, from + way / 4);
            await step();
            hands.Move(from + way);
            await Rest(Breath);
            hands.Lift();
            await Rest(Breath);
        }
    }

    /// <summary>Closes what is on top until this screen can be used again.</summary>
    public async Task BackTo<TPanel>() where TPanel : UIPanelBase
    {
        for (double latest = Time.Elapsed + 5 * Patience; !IsInFront<TPanel>();)
        {
            if (Time.Elapsed > latest) throw new TourException($"no way back to {typeof(TPanel).Name}");
            Hands.Strike(Key.Escape);
            await Rest(Breath);
        }
    }

    /// <summary>Closes these screens and what lies over them.</summary>
    public async Task Leave(IEnumerable<Type> screens)
    {
        Type[] ends = [.. screens];
        for (double latest = Time.Elapsed + 5 * Patience; Array.Exists(ends, UIManager.Instance.IsPanelOpen);)
        {
            if (Time.Elapsed > latest) throw new TourException($"no way out of {ends[0].Name}");
            Hands.Strike(Key.Escape);
            await Rest(Breath);
        }
    }

    /// <summary>To the lobby's first tab, whatever is open; popups that come by themselves are read and closed.</summary>
    public async Task GoHome()
    {
        for (double latest = Time.Elapsed + 20 * Patience; !await IsHome();)
        {
            if (Time.Elapsed > latest) throw new TourException("no way back to the lobby");
            if (UIManager.Instance.GetOpenPanel<UIGuidePanel>() is { HoldsTouches: true } lesson) Pupil.Follow(lesson, hands);
            else if (Find("ButtonPlay", 0) is { } tab) hands.Press(Hands.PlaceOf(tab));
            else Hands.Strike(Key.Escape);
            await step();
            hands.Lift();
            await Rest(2 * Breath);
        }
    }

    /// <summary>One popup may follow another.</summary>
    async Task<bool> IsHome()
    {
        if (IsInFront<UIMain>()) await Rest(Breath);
        return IsInFront<UIMain>();
    }

    /// <summary>Does what a tutorial asks, if one has begun, until it is over. False when there was none.</summary>
    public async Task<bool> Learn()
    {
        bool hasLearned = false;
        while (UIManager.Instance.GetOpenPanel<UIGuidePanel>() is { HoldsTouches: true } lesson)
        {
            hasLearned = true;
            Pupil.Follow(lesson, hands);
            await step();
            hands.Lift();
            await Rest(2 * Breath);
        }
        return hasLearned;
    }

    public bool Sees(string name) => Find(name, 0) != null;

    public async Task Until(Func<bool> condition, string complaint)
    {
        for (double latest = Time.Elapsed + Patience; !condition(); await step())
            if (Time.Elapsed > latest) throw new TourException(complaint);
    }

    public async Task Rest(double seconds)
    {
        for (double end = Time.Elapsed + seconds; Time.Elapsed < end;) await step();
    }

    /// <summary>Nothing lies over its middle, and no tutorial asks for something.</summary>
    static bool IsInFront<TPanel>() where TPanel : UIPanelBase =>
        UIManager.Instance.IsForeFrontPanel(typeof(TPanel), [typeof(UITip)]) && UIManager.Instance.GetOpenPanel<UIGuidePanel>() is not { HoldsTouches: true };

    static Button? Find(string name, int number) =>
        Hands.FindButtons().Where(button => button.Interactable && IsCalled(button.Owner, name) && Hands.IsInReach(button)).ElementAtOrDefault(number);

    static bool IsCalled(SceneObject? thing, string name)
    {
        for (; thing != null && thing != UIRoot.Instance.Owner; thing = thing.Parent)
            if (thing.Name == name) return true;
        return false;
    }
}
