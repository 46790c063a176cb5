using System.Globalization;
using ConfigData;

namespace ContentBuilder.Check;

/// <summary>A card that names numbers names those that its upgrades add: with a "%" as shares of what their main rows have.</summary>
static class CardNumberCheck
{
    /// <summary>How far the number on a card may be from the exact one, as cards name whole ones.</summary>
    const float Rounding = 0.51f;

    /// <summary>Columns that are shares in themselves.</summary>
    static readonly string[] Shares = ["CdDelta", "CritRatio"];

    /// <summary>Columns of which an upgrade adds a share.</summary>
    static readonly string[] Factors = ["Atk", "Atk1", "BombAtk1", "BombAtk2", "BombRange", "TrapRange", "BulletScale"];

    /// <summary>Columns to which an upgrade adds a number.</summary>
    static readonly string[] Counts = ["Round", "PassNum", "VolleyNum", "Num", "Max", "Interval", "Duration", "LifeTime"];

    public static void Run(Content content)
    {
        foreach (BattleLearn.Data card in content.Rows<BattleLearn.Data>())
        {
            Check<Skill.Data>(content, card, card.SkillKeyIds);
            Check<Bullet.Data>(content, card, card.BulletKeyIds);
            Check<Bomb.Data>(content, card, card.BombKeyIds);
            Check<Trap.Data>(content, card, card.TrapKeyIds);
            Check<Summoner.Data>(content, card, card.SummonerKeyIds);
        }
    }

    static void Check<TRow>(Content content, BattleLearn.Data card, int[] upgrades) where TRow : VariantRow
    {
        foreach (int key in upgrades)
        {
            if (content.Find<TRow>(key) is not { IsMain: false } upgrade || content.Find<TRow>(upgrade.GroupId) is not { } main) continue;
            foreach (string name in Shares) Compare(name, 100, true);
            foreach (string name in Factors) Compare(name, 100 / Value(main, name), true);
            foreach (string name in Counts) Compare(name, 1, false);

            void Compare(string name, float factor, bool isShare)
            {
                float[] named = [.. card.DescArgs.Where(text => text.EndsWith('%') == isShare).Select(Number).OfType<float>()];
                float added = MathF.Abs(Value(upgrade, name) * factor);
                content.Unless(card, added is 0 or float.NaN || named.Length == 0 || Array.Exists(named, number => MathF.Abs(number - added) < Rounding),
                    $"{name} of {typeof(TRow).DeclaringType!.Name} {key} adds {added:0.#}{(isShare ? "%" : "")}, which the card doesn't say");
            }
        }
    }

    static float Value(Row row, string name) => Convert.ToSingle(Column.Find(row.GetType(), name)?.Get(row) ?? 0, CultureInfo.InvariantCulture);

    /// <summary>Without its sign; null for a word.</summary>
    static float? Number(string text) => float.TryParse(text.TrimStart('+', '−').TrimEnd('%'), CultureInfo.InvariantCulture, out float number) ? number : null;
}
