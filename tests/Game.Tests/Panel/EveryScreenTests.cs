using System.Diagnostics;
using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>A screen is covered from the day it is added.</summary>
public sealed class EveryScreenTests
{
    /// <summary>A button that a template may leave out.</summary>
    const string Optional = "UIMoneyItem.btnSelf";

    static readonly Type[] Screens = [.. typeof(UIMain).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(UIPanelBase)) && !type.IsAbstract)];

    [Fact]
    public void The_tour_opens_every_screen_and_each_finds_all_its_parts()
    {
        SortedSet<string> missed = [], colourful = [];
        HashSet<Type> opened = [];
        ReferenceCollector.Missed += Note;
        Exception? fault = Record.Exception(() =>
        {
            Tour.OfLobby("9:16", [LanguageType.English], _ => Look());
            Tour.OfBattle("9:16", [LanguageType.English], _ => Look());
        });
        ReferenceCollector.Missed -= Note;

        // The likely reason, should the tour have ended with a fault.
        missed.Remove(Optional);
        Assert.True(missed.Count == 0, $"Not in the template: {string.Join(", ", missed)}");
        Assert.Null(fault);
        Assert.True(colourful.Count == 0, $"These turn grey and need a UIGray with allGray for what lies on them: {string.Join(", ", colourful)}");
        Assert.True(opened.Count == Screens.Length, $"Not on the tour (see Panel/Screens): {string.Join(", ", Screens.Except(opened).Select(static screen => screen.Name))}");

        void Look()
        {
            opened.UnionWith(Screens.Where(UIManager.Instance.IsPanelOpen));
            List<UIGray> grays = [];
            UIRoot.Instance.Owner.GetAllBelow(grays, alsoInactive: true);
            colourful.UnionWith(grays.Where(static gray => !gray.allGray && gray.Owner.Get<MButton>() != null).Select(static gray => gray.Name));
        }

        // Things of the battle ask as well, and may do without. What a view marks as its part comes with the view's name.
        void Note(string key)
        {
            if (key.Contains('.'))
            {
                missed.Add(key);
                return;
            }
            Type? view = new StackTrace().GetFrames().Select(static frame => frame.GetMethod()!.DeclaringType!).FirstOrDefault(static type => type.IsSubclassOf(typeof(UIBase)));
            if (view != null) missed.Add($"{view.Name}.{key}");
        }
    }
}
