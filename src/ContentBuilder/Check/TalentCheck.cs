using System.Text.Json;
using ConfigData;

namespace ContentBuilder.Check;

/// <summary>Effects that cards give to skills, and the further skills and buffs that they bring along.</summary>
static class TalentCheck
{
    /// <summary>Effects that take back the buffs that they give, and could not shorten one that ends by itself.</summary>
    static readonly string[] Lenders = ["ShieldExistAddBuff", "ShieldMaxWithBuff", "SharpBladeHitRemoveBuff", "Boss2Skill", "Boss3Skill", "Boss4Skill"];

    public static void Run(Content content)
    {
        foreach (EffectParam.Data effect in content.Rows<EffectParam.Data>())
        {
            if (content.Find<Skill.Data>(effect.SkillId) is not { } carrier) continue;
            foreach ((string name, int id) in Numbers(effect.Param))
                if (name is "skillId" or "skillIds" or "skillKeyIds" && content.Find<Skill.Data>(id) is { } skill)
                    CheckSkill(content, effect, carrier, skill, name);
            CheckBuffs(content, effect, effect.EffectLogic, effect.Param);
        }
        foreach (Skill.Data skill in content.Rows<Skill.Data>())
            foreach (string text in skill.Param) CheckBuffs(content, skill, skill.Logic, text);
    }

    /// <summary>
    /// Checks a skill that an effect names. Either it is an upgrade of the carrier, the skill to which the effect belongs; or it is another skill, which waits
    /// until the effect lets it fire.
    /// </summary>
    static void CheckSkill(Content content, EffectParam.Data effect, Skill.Data carrier, Skill.Data skill, string name)
    {
        if (skill.SkillId == carrier.SkillId)
        {
            content.Unless(effect, !skill.Main || name == "skillId", $"{name} with the effect's own skill {skill.KeyId} would never come to an end");
            return;
        }
        // A card may give an effect to another weapon's skill: what that brings along is still its own.
        int weapon = content.Rows<BattleLearn.Data>().FirstOrDefault(card => card.EffectIds.Contains(effect.Id))?.GroupType
            ?? (carrier.TypeSkillId != 0 ? carrier.TypeSkillId : carrier.SkillId);
        content.Unless(effect, skill.Main, $"{name}: {skill.KeyId} is an upgrade of another skill");
        content.Unless(skill, skill.CheckTrigger is [ECheckTrigger.Prohibit], $"CheckTrigger must be Prohibit: effect {effect.Id} lets it fire");
        content.Unless(skill, skill.TypeSkillId == weapon, $"TypeSkillId must be {weapon}: effect {effect.Id} of that weapon lets it fire");
        content.Unless(skill, !skill.UIShow, "UIShow would give an icon to a skill without a cooldown");
        content.Unless(skill, skill.FindType.Length > 0 && skill.FindRange + skill.AtkRange > 0, "without FindType and a range it finds nobody");
    }

    static void CheckBuffs(Content content, Row row, string? logic, string? text)
    {
        foreach ((string name, int id) in Numbers(text))
        {
            if (ParameterCheck.Target(name) != typeof(BuffTemplate.Data) || content.Find<BuffTemplate.Data>(id) is not { } buff) continue;
            content.Unless(row, buff.Time < 0 || !Lenders.Contains(logic), $"buff {id} must have a Time below 0: {logic} takes it back");
            content.Unless(row, buff.BId == id || logic != "IceThrowHitFireBuff", $"buff {id} must have the id of its type: {logic} looks for both by one id");
        }
    }

    /// <summary>All numbers of flat parameters with their names; none of a text that can't be read, which is reported elsewhere.</summary>
    static IEnumerable<(string Name, int Value)> Numbers(string? text)
    {
        if (string.IsNullOrEmpty(text)) return [];
        try
        {
            using JsonDocument document = JsonDocument.Parse(text);
            return [.. from pair in document.RootElement.EnumerateObject()
                from value in pair.Value.ValueKind == JsonValueKind.Array ? pair.Value.EnumerateArray().AsEnumerable() : [pair.Value]
                where value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out _)
                select (pair.Name, value.GetInt32())];
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException) { return []; }
    }
}
