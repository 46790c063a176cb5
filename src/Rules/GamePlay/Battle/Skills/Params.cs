using System.Linq.Expressions;
using System.Reflection;

namespace GamePlay.Battle;

/// <summary>
/// The numbers that the texts of rows give to their class, added up field by field: amounts add up, what is on stays on, lists join, and
/// of ids the latest holds. A field's mark says otherwise, or an operator + of the whole record.
/// </summary>
static class Params
{
    public static T Sum<T>(string[] texts) where T : struct
    {
        // Shot after shot asks for the same row, and an upgrade gives it a new list.
        if (Record<T>.LastTexts == texts) return Record<T>.LastSum;
        T sum = default;
        foreach (string text in texts) sum = Add(sum, SimpleJsonParser.Deserialize<T>(text));
        (Record<T>.LastTexts, Record<T>.LastSum) = (texts, sum);
        return sum;
    }

    public static T Add<T>(T sum, T more) where T : struct => Record<T>.Add(sum, more);

    static class Record<T> where T : struct
    {
        public static readonly Func<T, T, T> Add = MakeAdd();
        public static string[]? LastTexts;
        public static T LastSum;

        static Func<T, T, T> MakeAdd()
        {
            ParameterExpression sum = Expression.Parameter(typeof(T)), more = Expression.Parameter(typeof(T));
            Expression whole = typeof(T).GetMethod("op_Addition") != null
                ? Expression.Add(sum, more)
                : Expression.MemberInit(Expression.New(typeof(T)), typeof(T).GetFields(BindingFlags.Instance | BindingFlags.Public)
                    .Select(field => Expression.Bind(field, AddField(field, Expression.Field(sum, field), Expression.Field(more, field)))));
            return Expression.Lambda<Func<T, T, T>>(whole, sum, more).Compile();
        }

        static Expression AddField(FieldInfo field, Expression sum, Expression more)
        {
            Type type = field.FieldType;
            if (field.IsDefined(typeof(LargestAttribute))) return Expression.Call(typeof(Math), nameof(Math.Max), null, sum, more);
            if (field.IsDefined(typeof(LatestAttribute)) || field.Name.EndsWith("Id", StringComparison.Ordinal))
            {
                Expression isSet = type.IsValueType
                    ? Expression.GreaterThan(more, Expression.Default(type))
                    : Expression.NotEqual(more, Expression.Constant(null));
                return Expression.Condition(isSet, more, sum);
            }
            if (type == typeof(bool)) return Expression.Or(sum, more);
            return type.IsGenericType
                ? Expression.Call(typeof(EffectSkills), nameof(EffectSkills.Join), type.GenericTypeArguments, sum, more)
                : Expression.Add(sum, more);
        }
    }
}

/// <summary>Of this parameter the latest row's value holds, when it has one.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class LatestAttribute : Attribute;

/// <summary>Of this parameter the largest value holds.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class LargestAttribute : Attribute;
