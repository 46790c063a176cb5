using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.UI;
using Engine.UI.Controls;
using FrameWork;
using GamePlay.Panel;

namespace Playthrough;

/// <summary>
/// Somebody who follows every red mark in sight. Behind each there has to be something to take or to do, and on the way there a mark at
/// each turn. Tabs without one have none behind them.
/// </summary>
sealed class MarkHunt(Visitor visitor)
{
    const string Pictures = "Assets/Bundles/Texture/UI/Common/";

    /// <summary>More ways than the lobby has.</summary>
    const int ManyWays = 400;

    /// <summary>A capsule takes a while to open.</summary>
    const float Patience = 3;

    /// <summary>These tell what came of a press, or ask before it.</summary>
    static readonly HashSet<Type> Answers =
        [typeof(UICommonReward), typeof(UIToggleBox), typeof(UITip), typeof(UITopTip), typeof(UIWaiting), typeof(UIAtkUpdate)];

    /// <summary>Somebody has been to their end.</summary>
    readonly HashSet<string> closedWays = [];

    /// <summary>How often a way has brought something: each chapter has its chest in the same place.</summary>
    readonly Dictionary<string, int> gifts = [];

    readonly HashSet<string> triedTabs = [];
    readonly HashSet<Type> opened = [];
    Sprite sign = null!, arrow = null!;
    long played;

    /// <summary>Two things that take turns in one place look different.</summary>
    readonly record struct Mark(string Name, string Look, Button Button);

    static long Played => GameSaveManager.Instance.GetData<GuideData>().Result.played;

    /// <summary>Throws a <see cref="TourException"/> that names the marks which lead nowhere.</summary>
    public async Task FollowAll()
    {
        ResourceManager.Instance.LoadAsset<Sprite>(Pictures + "red_dot_mark.png", sprite => sign = sprite!);
        ResourceManager.Instance.LoadAsset<Sprite>(Pictures + "icon_up.png", sprite => arrow = sprite!);
        MessageCenter.Register(MessageConst.PanelOpen, args => opened.Add((Type)args[0]));
        List<string> complaints = [];
        for (int i = 0; i < ManyWays; i++)
        {
            await visitor.GoHome();
            if (await Follow() is not { } complaint) break;
            if (complaint.Length > 0) complaints.Add(complaint);
        }
        if (complaints.Count > 0) throw new TourException(string.Join(" | ", complaints));
    }

    /// <summary>Follows one way to its end. Empty when there was something, null when no way is left.</summary>
    async Task<string?> Follow()
    {
        string way = "";
        List<Mark> marks = FindMarks();
        while (true)
        {
            if (await TryTabs() is { } hidden) return hidden == "" ? "" : $"{way}, no mark at {hidden}";
            // What the chosen tab's mark stands for is in sight already.
            bool isAlone = marks.TrueForAll(static mark => IsTab(mark.Button));
            if (marks.Find(mark => !closedWays.Contains(way + mark.Name) && (isAlone || !IsChosen(mark.Button))) is not { Button: { } button, Name: { } name })
            {
                closedWays.Add(way);
                return way == "" ? null : "";
            }
            way += name;
            if (!Hands.IsInReach(button)) await visitor.ScrollUntil(() => Hands.IsInReach(button), "can't scroll to" + way);
            List<Mark> before = FindMarks();
            if (await Try(button) is not { } isScreen) return "";
            bool isChoice = !isScreen && !IsTab(button);
            if (isChoice && await HasCome())
            {
                int times = gifts[way] = gifts.GetValueOrDefault(way) + 1;
                if (times == Constants.CHAPTER_MAX) closedWays.Add(way);
                return "";
            }
            // Whoever chooses one of several things sees another one described, but those beside it lead no further.
            marks = FindMarks().FindAll(mark => !IsBottom(mark.Button) && !before.Exists(old => isChoice ? old.Name == mark.Name : old.Look == mark.Look));
            if (marks.Count > 0) continue;
            closedWays.Add(way);
            return await FindWork(isScreen) ? "" : way;
        }
    }

    /// <summary>Looks once behind each tab that has no mark. Null when there is none left, the tab's name when there was a mark.</summary>
    async Task<string?> TryTabs()
    {
        HashSet<Button> lit = [.. FindMarks().Select(static mark => mark.Button)];
        List<Button> tabs = Hands.FindButtons().FindAll(button => button.Interactable && IsTab(button) && !IsChosen(button));
        foreach (Button tab in tabs.FindAll(button => !lit.Contains(button) && Hands.IsInReach(button)))
        {
            if (!triedTabs.Add(NameOf(tab.Owner))) continue;
            HashSet<string> before = [.. FindMarks().Select(static mark => mark.Look)];
            string name = NameOf(tab.Owner);
            if (await Try(tab) is not true && IsBottom(tab)) return ""; // it is locked
            return FindMarks().Find(mark => !before.Contains(mark.Look) && !IsTab(mark.Button)) is { Name: { } inside } ? name + inside : "";
        }
        return null;
    }

    /// <summary>Presses a button. True when it opens a screen, null when a lesson began.</summary>
    async Task<bool?> Try(Button button)
    {
        played = Played;
        opened.Clear();
        await visitor.Tap(button);
        if (await visitor.Learn()) return null;
        return !opened.IsSubsetOf(Answers);
    }

    /// <summary>The last press has brought something, or asks for a price.</summary>
    async Task<bool> HasCome()
    {
        for (double latest = Time.Elapsed + Patience; Time.Elapsed < latest; await visitor.Rest(0.1))
            if (Played != played || UIManager.Instance.IsPanelOpen<UIToggleBox>()) return true;
        return false;
    }

    /// <summary>What a screen was opened for needs no mark, nor does the main button of a page.</summary>
    async Task<bool> FindWork(bool isScreen)
    {
        List<Button> buttons = Hands.FindButtons()
            .FindAll(button => button.Interactable && !IsTab(button) && (isScreen || button.Get<EnterKey>() != null) && Hands.IsInReach(button));
        foreach (Button button in buttons.OrderBy(static button => button.Get<EnterKey>() == null))
        {
            if (!button.Exists() || !Hands.IsInReach(button)) continue;
            if (await Try(button) is not { } isFurther) return true;
            if (isFurther) await visitor.Leave(opened);
            else if (await HasCome()) return true;
        }
        return false;
    }

    static bool IsTab(Button button) => button.Owner.GetAbove<UISwitchItem>() != null || IsBottom(button);

    static bool IsBottom(Button button) => button.Owner.Name.StartsWith("Button", StringComparison.Ordinal);

    static bool IsChosen(Button button) => button.Owner.GetAbove<UISwitchItem>() is { select.IsActive: true } || button.Owner.Name == "ButtonPlay";

    List<Mark> FindMarks()
    {
        List<Image> images = [];
        UIRoot.Instance.Owner.GetAllBelow(images);
        List<Mark> marks = [];
        foreach (Image image in images.Where(image => image.Sprite == sign || image.Sprite == arrow && image.Name == "goUp"))
            if (FindButton(image) is { } button && (Hands.IsInReach(button) || IsScrolledAway(button)))
                marks.Add(new($" > {NameOf(button.Owner)}", NameOf(button.Owner) + LookAround(image.Owner), button));
        return marks;
    }

    /// <summary>The button on which the mark sits or, where it sits on a thing with buttons, the nearest of those.</summary>
    static Button? FindButton(Image mark)
    {
        for (SceneObject? thing = mark.Owner; thing != null; thing = thing.Parent)
        {
            List<Button> buttons = [];
            thing.GetAllBelow(buttons);
            buttons.RemoveAll(static button => !button.Interactable);
            if (buttons.Count == 0) continue;
            return buttons.Find(button => button.Owner == thing && Hands.IsInReach(button))
                ?? buttons.OrderByDescending(static button => Hands.IsInReach(button) || IsScrolledAway(button))
                    .ThenBy(button => Distance(button, mark)).First();
        }
        return null;
    }

    /// <summary>It would show if the page were drawn up.</summary>
    static bool IsScrolledAway(Button button) =>
        button.Owner.GetAbove<Mask>()?.Owner is { Rect: { } window } view && view.ToLocal(button.Owner.Position).Y < window.Min.Y;

    static float Distance(Button button, Image mark)
    {
        Vector2 place = button.Owner.ToLocal(mark.Owner.Position);
        return Vector2.Distance(place, Vector2.Clamp(place, button.Rect.Min, button.Rect.Max)) * button.Owner.WorldScale.X;
    }

    /// <summary>All texts and pictures on the page of a tab.</summary>
    static string LookAround(SceneObject mark)
    {
        SceneObject page = mark;
        while (page.Parent is { } around && around.GetBelow<UISwitchItem>() == null) page = around;
        List<Text> texts = [];
        List<Image> pictures = [];
        page.GetAllBelow(texts);
        page.GetAllBelow(pictures);
        return string.Join(' ', [.. texts.Select(static text => text.Content), .. pictures.Select(static picture => $"{picture.Sprite?.UV}")]);
    }

    static string NameOf(SceneObject thing)
    {
        List<string> names = [];
        for (SceneObject? one = thing; one is { Parent: { } parent }; one = parent)
        {
            int same = parent.Children.TakeWhile(child => child != one).Count(child => child.Name == one.Name);
            names.Insert(0, same == 0 ? one.Name : one.Name + same);
        }
        return string.Join('/', names.Skip(3).Where(static name => name != "Object"));
    }
}
