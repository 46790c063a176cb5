using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Game.Tests.Saves;

/// <summary>Players have files with these members. New ones may come; one that is renamed or changes its type loses what it held.</summary>
public sealed class SaveFormatTests
{
    [Fact]
    public void Every_member_that_players_have_saved_is_still_read()
    {
        string[] now = [.. Members()], stored = File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "Saves/members.txt"));
        Assert.Empty(stored.Except(now));
    }

    static IEnumerable<string> Members()
    {
        Queue<Type> left = new(GameSaveManager.GetSaveDataTypes());
        HashSet<Type> seen = [.. left];
        while (left.TryDequeue(out Type? type))
        {
            if (JsonSerializer.CreateDefault().ContractResolver.ResolveContract(type) is not JsonObjectContract contract)
            {
                foreach (Type part in type.GetGenericArguments().Append(type.GetElementType()).OfType<Type>().Where(seen.Add)) left.Enqueue(part);
                continue;
            }
            foreach (JsonProperty member in contract.Properties.Where(member => !member.Ignored))
            {
                yield return $"{type.Name}.{member.PropertyName} {Name(member.PropertyType!)}";
                if (seen.Add(member.PropertyType!)) left.Enqueue(member.PropertyType!);
            }
        }
    }

    static string Name(Type type) => type.IsGenericType
        ? $"{type.Name[..type.Name.IndexOf('`')]}<{string.Join(", ", type.GetGenericArguments().Select(Name))}>"
        : type.Name;
}
