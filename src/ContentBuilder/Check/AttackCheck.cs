/*
 * Checks the rows of skills, bullets, bombs, traps and buffs, and reports those that would not
 * work in play. Run goes through the tables one after the other and leaves groups, skills and
 * buffs to methods of their own. A call of Unless states what must hold, and its message is told
 * when that is false. Many rules look at main rows only, because an upgrade's row holds what it
 * adds, where 0 is a fair value.
 */
using ConfigData;

namespace ContentBuilder.Check;

/// <summary>Skills and what they send out, lay and summon.</summary>
static class AttackCheck
{
    /// <summary>Kinds of skills that look at their target as soon as a round begins.</summary>
    static readonly string[] Eager =
        ["ScreenReboundSkill", "RobotZombieSkill", "MachineGunSkill", "PetThrowSkill", "SurvivorThrowSkill", "SurvivorHomingSkill", "Elite6Skill", "Boss4Skill"];

    public static void Run(Content content)
    {
        // Gathered before the groups are checked, since only these rows may bring a Prefab of
        // their own. Ids that lead nowhere add a null, which matches no row.
        HashSet<Row?> looks = [.. RowsOfLooks(content)];
        foreach (VariantRow row in content.Rows<VariantRow>()) CheckGroup(content, row, looks.Contains(row));
        foreach (Skill.Data skill in content.Rows<Skill.Data>()) CheckSkill(content, skill);
        foreach (Bullet.Data bullet in content.Rows<Bullet.Data>().Where(bullet => bullet.Main))
        {
            content.Positive(bullet, bullet.Num);
            content.Positive(bullet, bullet.PassRatio);
            content.Positive(bullet, bullet.Duration);
            content.Unless(bullet, bullet.PathType is not (EBulletPath.None or EBulletPath.Melee), "on this PathType no bullet moves");
        }
        foreach (Bomb.Data bomb in content.Rows<Bomb.Data>().Where(bomb => bomb.Main))
        {
            content.Positive(bomb, bomb.BombRatio);
            content.Positive(bomb, bomb.BombRange);
            // With 2 it hits one target, with 1 it would hit none.
            content.Unless(bomb, bomb.MaxTarget > 1, "MaxTarget counts one more than it hits");
        }
        foreach (Trap.Data trap in content.Rows<Trap.Data>().Where(trap => trap.Main))
        {
            content.Positive(trap, trap.Ratio);
            content.Positive(trap, trap.TrapRange);
            content.Positive(trap, trap.LifeTime);
            content.Unless(trap, trap.MaxTarget > 1, "MaxTarget counts one more than it hits");
        }
        // Upgrades are looked at here as well, unlike above: a column that nobody reads is as
        // useless in them.
        foreach (Trap.Data trap in content.Rows<Trap.Data>())
        {
            content.Unless(trap, trap.TargetBuffIds.Length == 0, "nobody reads TargetBuffIds: a trap's buffs are those of its skill");
            content.Unless(trap, string.IsNullOrEmpty(trap.TrapSound), "nobody plays TrapSound");
        }
        foreach (BuffTemplate.Data buff in content.Rows<BuffTemplate.Data>()) CheckBuff(content, buff);
    }

    /// <summary>What a weapon's look changes about its shots while it is worn.</summary>
    static IEnumerable<Row?> RowsOfLooks(Content content)
    {
        // Goes from the look to its cards, and from these to the bullets, bombs and traps they
        // change. A card that doesn't exist is passed over.
        foreach (BattleLearn.Data? card in content.Rows<WeaponSkin.Data>().SelectMany(static look => look.ChooseId).Select(id => content.Find<BattleLearn.Data>(id)))
        {
            if (card == null) continue;
            foreach (int key in card.BulletKeyIds) yield return content.Find<Bullet.Data>(key);
            foreach (int key in card.BombKeyIds) yield return content.Find<Bomb.Data>(key);
            foreach (int key in card.TrapKeyIds) yield return content.Find<Trap.Data>(key);
        }
    }

    static void CheckGroup(Content content, VariantRow row, bool isLook)
    {
        // The main row is sought in the table of the row's own type, so a bullet can't belong to a
        // bomb's group.
        VariantRow? main = content.Find(row.GetType(), row.GroupId) as VariantRow;
        content.Unless(row, main is { IsMain: true }, $"its main row {row.GroupId} is missing");
        // The check before it is not enough: a main row 7 with the GroupId 8 would pass it if 8
        // were a main row, too.
        content.Unless(row, !row.IsMain || main == row, "a main row has the id of its group for a key");
        if (row.IsMain) return;
        // Only an empty value lets the main row's stand. A look may replace the Prefab, but
        // neither the name nor a sound.
        foreach (Column column in Column.Of(row.GetType()))
            if ((column.Name is "Name" || column.Name is "Prefab" && !isLook || column.Uses<SoundNameAttribute>().Any()) && column.Get(row) is not (null or ""))
                content.Report(row, $"{column.Name} of an upgrade would replace the main row's");
    }

    static void CheckSkill(Content content, Skill.Data skill)
    {
        // 0 stands for none. An id without a row passes as well, as only a row that is found and
        // isn't main fails the pattern.
        content.Unless(skill, skill.BulletKeyId == 0 || content.Find<Bullet.Data>(skill.BulletKeyId) is not { Main: false }, "BulletKeyId must be a main row");
        content.Unless(skill, skill.SummonerKeyId == 0 || content.Find<Summoner.Data>(skill.SummonerKeyId) is not { Main: false },
            "SummonerKeyId must be a main row");
        if (!skill.Main) return;
        // Reads as "if the Logic is one of the eager kinds, then CheckTrigger must hold one of the
        // two". Prohibit is accepted in place of HasTarget.
        content.Unless(skill,
            !content.IsKind(skill.Logic, Eager) || skill.CheckTrigger.Any(check => check is ECheckTrigger.HasTarget or ECheckTrigger.Prohibit),
            $"CheckTrigger needs HasTarget: {skill.Logic} begins with its target");
        content.Positive(skill, skill.Ratio);
        content.Positive(skill, skill.Atk);
        content.Positive(skill, skill.Atk1);
        content.Positive(skill, skill.BulletScale);
        content.Positive(skill, skill.Round);
        content.Unless(skill, skill.BulletKeyId == 0 || skill.FindType.Length > 0, "without a FindType it finds nobody to shoot at");
    }

    static void CheckBuff(Content content, BuffTemplate.Data buff)
    {
        content.Positive(buff, buff.Ratio);
        content.Positive(buff, buff.Stack);
        content.Positive(buff, buff.MaxStack);
        foreach (int id in buff.CharPropertyId)
        {
            if (content.Find<CharacterProperty.Data>(id) is not { } block) continue;
            // Multiplying by 1 sends the block through the operator that scales stats. What comes
            // back changed is a column that the operator doesn't carry over. A column that it
            // leaves at 0 shows only where the block has another value, so a lost 0.2 is told and
            // a lost 0 is not.
            CharacterProperty.Data kept = block * 1;
            foreach (Column column in Column.Of(typeof(CharacterProperty.Data)).Where(column => column.Type == typeof(float) || column.Type == typeof(int)))
                content.Unless(buff, column.Name is "Id" or "CharId" || column.Get(block)!.Equals(column.Get(kept)),
                    $"buffs don't pass on {column.Name} of their stats {id}");
        }
    }
}
