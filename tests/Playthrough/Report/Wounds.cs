using FrameWork;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>Who has hurt the hero, and how much. Named by the rows of the foe and of his skill: "3002 30021".</summary>
sealed class Wounds
{
    /// <summary>The hit that is being dealt; null when it meets somebody else.</summary>
    string? hit;

    public Wounds()
    {
        MessageCenter.Register(MessageConst.BattleLaterCalc, OnHit);
        MessageCenter.Register(MessageConst.PlayerTakeDamage, OnHurt);
    }

    /// <summary>Hit points that each has taken.</summary>
    public SortedDictionary<string, int> Lost { get; } = new(StringComparer.Ordinal);

    /// <summary>Who dealt the last blow before the hero fell; null as long as he stands.</summary>
    public string? FellTo { get; private set; }

    public void Close()
    {
        MessageCenter.UnRegister(MessageConst.BattleLaterCalc, OnHit);
        MessageCenter.UnRegister(MessageConst.PlayerTakeDamage, OnHurt);
    }

    void OnHit(object[] args)
    {
        DamageInfo info = (DamageInfo)args[0];
        hit = info.defender == BattleManager.Instance.units.GetPlayerChar()
            ? $"{info.attacker.GetSummonerRootOwner().GetChar()!.characterData.Id} {info.skill.Data.SkillId}" : null;
    }

    void OnHurt(object[] args)
    {
        if (hit == null) return;
        Lost[hit] = Lost.GetValueOrDefault(hit) + (int)args[0];
        FellTo = BattleManager.Instance.units.GetPlayerChar() is { resource.hp: < 1 } ? hit : null;
    }
}
