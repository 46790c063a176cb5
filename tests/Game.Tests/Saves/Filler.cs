using System.Collections;
using System.Reflection;

namespace Game.Tests.Saves;

/// <summary>Puts something into every field of a record, and into the items of its lists and maps.</summary>
static class Filler
{
    public static void Fill(object record)
    {
        foreach (FieldInfo field in record.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            // A record that is read keeps what its constructor has put into a map.
            if (field.GetValue(record) is IDictionary { Count: > 0 } map) Add(map);
            else if (!field.IsInitOnly && Make(field.FieldType) is { } value) field.SetValue(record, value);
        }
    }

    static void Add(IDictionary map)
    {
        Type[] types = map.GetType().GetGenericArguments();
        map[Make(types[0])!] = Make(types[1]);
    }

    static object? Make(Type type)
    {
        if (type == typeof(string)) return "2026-12-23T04:05:06.0000000+02:00";
        if (type == typeof(bool)) return true;
        if (type.IsEnum) return Enum.GetValues(type).GetValue(Enum.GetValues(type).Length - 1);
        if (type.IsPrimitive) return Convert.ChangeType(type == typeof(float) || type == typeof(double) ? 0.1 : 7, type);
        if (type.IsArray) return new ArrayList { Make(type.GetElementType()!) }.ToArray(type.GetElementType()!);
        if (type.GetConstructor([]) == null && !type.IsValueType) return null;
        object made = Activator.CreateInstance(type)!;
        if (made is IDictionary map) Add(map);
        else if (made is IList list) list.Add(Make(type.GetGenericArguments()[0]));
        else Fill(made);
        return made;
    }
}
