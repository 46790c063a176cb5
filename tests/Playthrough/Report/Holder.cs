/*
 * Searches breadth first through the fields and array elements of live objects, by reflection.
 * Static fields and the other lasting object are queued first, then each object taken from the
 * queue adds what it refers to. A shared map keeps, for each object found, its first holder and
 * the step from there. That stops cycles, and lets the way be read backwards once the lost object
 * turns up.
 */
using System.Reflection;

namespace Playthrough;

/// <summary>Finds who keeps an object in memory that should be gone: the shortest way to it from anything static, or from another object that lasts.</summary>
static class Holder
{
    const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly Dictionary<Type, bool> Plain = [];

    /// <summary>Names each step.</summary>
    public static string Of(object lost, object other)
    {
        // Compares by reference, so equal but distinct objects stay apart and no Equals of theirs
        // runs.
        Dictionary<object, (object? From, string Step)> ways = new(ReferenceEqualityComparer.Instance);
        Queue<object> next = [];
        HashSet<Type> rooted = [];
        foreach (Assembly assembly in AppDomain.CurrentDomain.GetAssemblies())
            foreach (Type type in assembly.GetTypes()) AddStatics(type);
        Add(null, "", other);
        while (next.TryDequeue(out object? holder))
        {
            if (holder == lost) return Tell(holder);
            // Weak ones hold nothing.
            if (holder is WeakReference or Pointer || holder.GetType().Name.StartsWith("WeakReference", StringComparison.Ordinal)) continue;
            if (holder is Array list)
            {
                if (IsPlain(list.GetType().GetElementType()!)) continue;
                foreach (object? item in list) Add(holder, "[]", item);
                continue;
            }
            // Assemblies list generic classes only in their open form; statics of a closed one
            // such as List<int> are reached here, through an instance.
            AddStatics(holder.GetType());
            AddFields(holder, holder, "");
        }
        return "by a running method";

        void AddStatics(Type? type)
        {
            // A type already in the set ends the climb, as its bases were visited with it.
            for (; type != null && !type.ContainsGenericParameters && rooted.Add(type); type = type.BaseType)
            {
                foreach (FieldInfo field in type.GetFields(Own | BindingFlags.Static))
                {
                    if (field.IsLiteral || IsPlain(field.FieldType)) continue;
                    try { Add(null, $"{type}.{field.Name}", field.GetValue(null)); }
                    catch (Exception) { /* A class that can't be used holds nothing. */ }
                }
            }
        }

        void AddFields(object holder, object values, string path)
        {
            // Private fields of a base class don't show on the derived type, so each level is
            // asked for its own.
            for (Type? type = values.GetType(); type != null; type = type.BaseType)
            {
                foreach (FieldInfo field in type.GetFields(Own | BindingFlags.Instance))
                    if (!IsPlain(field.FieldType)) Add(holder, $"{path}.{field.Name}", field.GetValue(values));
            }
        }

        void Add(object? from, string step, object? found)
        {
            if (found == null) return;
            // A struct in an object gets no entry; its fields count as the owner's, with a path
            // like ".a.b".
            if (found.GetType().IsValueType)
            {
                // Part of its owner, and a new copy each time.
                if (from != null) AddFields(from, found, step);
                else if (ways.TryAdd(found, (null, step))) next.Enqueue(found);
            }
            else if (ways.TryAdd(found, (from, step))) next.Enqueue(found);
        }

        string Tell(object? found)
        {
            string path = "";
            while (found != null)
            {
                (object? from, string step) = ways[found];
                // Built from the end: "A.all (List`1)._items (B[])[] (B)" starts at the static
                // field.
                path = $"{step} ({found.GetType().Name}){path}";
                found = from;
            }
            return path;
        }
    }

    /// <summary>Its values lead to no other object.</summary>
    static bool IsPlain(Type type)
    {
        if (!type.IsValueType) return type.IsPointer || type == typeof(string);
        if (Plain.TryGetValue(type, out bool isPlain)) return isPlain;
        // A number has itself as its field.
        Plain[type] = true;
        // The provisional true ends the recursion; a struct of an int and a string stays plain,
        // one with an object field becomes false.
        return Plain[type] = Array.TrueForAll(type.GetFields(Own | BindingFlags.Instance), static field => IsPlain(field.FieldType));
    }
}
