/*
 * Gives RigReader small rigs with one mistake each and checks what it reports: the word at fault
 * and a sentence about it.
 */
using System.Text.Json;
using Engine.Skeletons;

namespace Engine.Tests.Skeletons;

public sealed class RigTests
{
    [Theory]
    [InlineData("""{ "bonse": {} }""", "bonse: a rig has no part 'bonse'")]
    [InlineData("""{ "bones": { "arm": { "on": "body" } } }""", "body: there is no bone 'body'")]
    [InlineData("""{ "slots": ["hat"] }""", "hat: there is no bone 'hat'")]
    [InlineData("""{ "animations": { "run": { "length": 1, "keys": { "2": {} } } } }""", "2: '2' is no time between 0 and the length of 1")]
    [InlineData("""{ "animations": { "run": { "length": 1, "keys": { "0": { "leg": 5 } } } } }""", "leg: there is no bone 'leg'")]
    [InlineData("""{ "animations": { "run": { "length": 1, "events": [[2, "atk"]] } } }""", "atk: run has ended when its event 'atk' would come")]
    [InlineData("""{ "animations": { "run2": { "like": "run1" } } }""", "run1: run2 is like 'run1', which doesn't stand before it")]
    public void A_mistake_in_a_rig_is_reported(string rig, string expected)
    {
        List<string> problems = [];
        // The callback collects problems instead of throwing, so reading goes on after a mistake.
        // As the whole list is compared, a follow-up report would fail the test too, such as a
        // second one for the key 2 beyond the length of 1.
        RigReader.Read(JsonSerializer.Deserialize<JsonElement>(rig), (word, problem) => problems.Add($"{word}: {problem}"));
        Assert.Equal([expected], problems);
    }
}
