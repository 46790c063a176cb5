/*
 * Runs ViewCheck on one small template and compares the problems it reports, line numbers
 * included. Each case swaps one piece of Rules for another, stages the result under the path that
 * belongs to UIStoneMergeRules, and gives the check both the text and the loaded template.
 */
using ContentBuilder;
using ContentBuilder.Check;
using Engine.Assets;
using Engine.Templates;
using GamePlay.Panel;

namespace Game.Tests;

public sealed class ViewCheckTests
{
    /// <summary>A screen of ours with a group, and the view of its cells.</summary>
    const string Rules = """
        <Object>
          <Object key="itemGroup"><UIItemGroup/>
            <Object><ReferenceCollector/>
              <Object key="txtLeft"><Text/></Object>
              <Object key="txtRight"><Text/></Object>
            </Object>
          </Object>
        </Object>
        """;

    [Theory]
    [InlineData("", "", "")]
    [InlineData("<UIItemGroup/>", "<UIItemGroup", "")]
    [InlineData("\"itemGroup\"", "\"itemGroop\"", "1: UIStoneMergeRules finds no part 'itemGroup'")]
    [InlineData("<UIItemGroup/>", "", "2: UIStoneMergeRules wants a UIItemGroup on the part 'itemGroup'")]
    [InlineData("\"txtLeft\"", "\"txtLeeft\"", "2: UIStoneRuleItem finds no part 'txtLeft'")]
    [InlineData("\"txtRight\"><Text/>", "\"txtRight\"><Image/>", "5: UIStoneRuleItem wants a Text on the part 'txtRight'")]
    [InlineData("<UIItemGroup/>", "<UIItemGroup/><EscapeKey/>", "2: EscapeKey needs a button beside it")]
    public void A_part_that_a_view_marks_and_its_template_lacks_is_told_with_its_line(string right, string wrong, string expected)
    {
        // string.Replace throws on an empty search text, so the intact case has to go round it.
        string path = UIManager.TemplateOf(new UIStoneMergeRules()), text = right == "" ? Rules : Rules.Replace(right, wrong);
        using Stage stage = new Stage().Template(path, text).Open();
        Problems problems = new();
        new ViewCheck(path, text, problems).Run((Template)AssetLoader.Default!.Load(path).Asset!);
        Assert.Equal(expected, string.Join("; ", problems.All.Select(static problem => $"{problem.Line}: {problem.Message}")));
    }
}
