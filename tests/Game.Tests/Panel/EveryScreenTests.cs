using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>A screen is covered from the day it is added.</summary>
public sealed class EveryScreenTests
{
    static readonly Type[] Screens = [.. typeof(UIMain).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(UIPanelBase)) && !type.IsAbstract)];

    [Fact]
    public void The_tour_opens_every_screen_and_each_finds_all_its_parts()
    {
        SortedSet<string> missed = [], colourful = [];
        HashSet<Type> opened = [];
        UIBase.Missed += Note;
        Exception? fault = Record.Exception(() =>
        {
            Tour.OfLobby("9:16", [LanguageType.English], _ => Look());
            Tour.OfBattle("9:16", [LanguageType.English], _ => Look());
        });
        UIBase.Missed -= Note;

        // A missing part is the likely reason, should the tour have ended with a fault; what comes later it hasn't opened then.
        string faults = string.Concat(
            Told("Not in the template", missed),
            Told("These turn grey and need a UIGray with allGray for what lies on them", colourful),
            Told("The tour ended with", fault == null ? [] : [$"{fault}"]),
            Told("Not on the tour (see Panel/Screens)", fault == null ? Screens.Except(opened).Select(static screen => screen.Name) : []));
        Assert.True(faults == "", faults);

        void Look()
        {
            opened.UnionWith(Screens.Where(UIManager.Instance.IsPanelOpen));
            List<UIGray> grays = [];
            UIRoot.Instance.Owner.GetAllBelow(grays, alsoInactive: true);
            colourful.UnionWith(grays.Where(static gray => !gray.allGray && gray.Owner.Get<MButton>() != null).Select(static gray => gray.Name));
        }

        void Note(string part) => missed.Add(part);
    }

    static string Told(string what, IEnumerable<string> all) => all.Any() ? $"{what}: {string.Join(", ", all)}\n" : "";
}
