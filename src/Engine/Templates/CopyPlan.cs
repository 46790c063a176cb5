/*
 * Builds, with expression trees, a compiled delegate that copies the template members of one
 * component type from one instance to another. Make lays out one assignment for each member that
 * TemplateMember.Of gives, and Copied chooses how the value crosses: references go through
 * Copier.Follow, lists and arrays are duplicated, records are rebuilt, the rest is shared. Follow
 * reads the Copy marks on the source objects, so the delegate must run after Copier has made the
 * whole tree and before it clears the marks.
 */
using System.Linq.Expressions;
using System.Reflection;

namespace Engine.Templates;

/// <summary>Writes, for one component class, the code that copies its template values. Compiled on the first copy.</summary>
static class CopyPlan
{
    static readonly MethodInfo FollowMethod = typeof(Copier).GetMethod(nameof(Copier.Follow), BindingFlags.Static | BindingFlags.NonPublic)!;
    static readonly MethodInfo ArrayMethod = typeof(CopyPlan).GetMethod(nameof(CopyArray), BindingFlags.Static | BindingFlags.NonPublic)!;
    static readonly MethodInfo ListMethod = typeof(CopyPlan).GetMethod(nameof(CopyList), BindingFlags.Static | BindingFlags.NonPublic)!;

    public static Action<Component, Component> Make(Type type)
    {
        ParameterExpression from = Expression.Parameter(typeof(Component)), to = Expression.Parameter(typeof(Component));
        ParameterExpression source = Expression.Variable(type), target = Expression.Variable(type);
        List<Expression> steps = [Expression.Assign(source, Expression.Convert(from, type)), Expression.Assign(target, Expression.Convert(to, type))];
        steps.AddRange(Assignments(type, source, target));
        return Expression.Lambda<Action<Component, Component>>(Expression.Block([source, target], steps), from, to).Compile();
    }

    static IEnumerable<Expression> Assignments(Type type, Expression source, Expression target) =>
        TemplateMember.Of(type).Select(member => Expression.Assign(
            Expression.MakeMemberAccess(target, member.Info), Copied(Expression.MakeMemberAccess(source, member.Info), member.Type)));

    static Expression Copied(Expression value, Type type)
    {
        if (TemplateMember.IsReference(type)) return Expression.Call(FollowMethod.MakeGenericMethod(type), value);
        // ItemCopier gives null for plain items, and a bare null constant would be typed object,
        // so the delegate type is stated for the call to bind.
        if (TemplateMember.ItemType(type) is { } item)
            return Expression.Call((type.IsArray ? ArrayMethod : ListMethod).MakeGenericMethod(item), value,
                Expression.Constant(ItemCopier(item), typeof(Func<,>).MakeGenericType(item, item)));
        if (TemplateMember.IsRecord(type)) return Expression.Invoke(Expression.Constant(ItemCopier(type)), value);
        return value;
    }

    /// <summary>Copies one item of a list; null for items that copies may share.</summary>
    static object? ItemCopier(Type type)
    {
        if (TemplateMember.IsPlain(type)) return null;
        ParameterExpression value = Expression.Parameter(type);
        if (!TemplateMember.IsRecord(type)) return Expression.Lambda(Expression.Call(FollowMethod.MakeGenericMethod(type), value), value).Compile();
        ParameterExpression copy = Expression.Variable(type);
        // Members outside TemplateMember.Of keep what the record's constructor gives them.
        Expression made = Expression.Block([copy], [Expression.Assign(copy, Expression.New(type)), .. Assignments(type, value, copy), copy]);
        // Reading members of a null record would throw, so null is passed through; a struct can't
        // be null and needs no test.
        if (!type.IsValueType) made = Expression.Condition(Expression.Equal(value, Expression.Constant(null, type)), Expression.Constant(null, type), made);
        return Expression.Lambda(made, value).Compile();
    }

    static T[]? CopyArray<T>(T[]? items, Func<T, T>? copy)
    {
        if (items == null) return null;
        // The clone is shallow: plain items are done with it, others are replaced one by one in
        // the clone, so the source array stays untouched.
        T[] copies = (T[])items.Clone();
        if (copy != null)
            for (int i = 0; i < copies.Length; i++) copies[i] = copy(copies[i]);
        return copies;
    }

    static List<T>? CopyList<T>(List<T>? items, Func<T, T>? copy)
    {
        if (items == null) return null;
        List<T> copies = new(items);
        if (copy != null)
            for (int i = 0; i < copies.Count; i++) copies[i] = copy(copies[i]);
        return copies;
    }
}
