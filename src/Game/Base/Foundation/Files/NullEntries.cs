using System.Collections;
using System.Reflection;
using Newtonsoft.Json.Serialization;

namespace Oravine.Game.Base.Foundation;

/// <summary>Finds the damage that reading lets through: a null in a list or map whose declaration allows none.</summary>
internal static class NullEntries
{
    /// <exception cref="InvalidDataException">There is such a null somewhere in the value.</exception>
    public static T Refuse<T>(T value)
    {
        Check(value, member: null, depth: 0);
        return value;
    }

    /// <param name="member">The member that holds the value.</param>
    /// <param name="depth">How many lists or maps lie between that member and the value.</param>
    private static void Check(object? value, JsonProperty? member, int depth)
    {
        if (value == null)
        {
            if (member != null && depth > 0 && !AllowsNull(member, depth))
                throw new InvalidDataException($"'{member.PropertyName}' has an entry that is null");
            return;
        }

        switch (Json.Declared.ContractResolver!.ResolveContract(value.GetType()))
        {
            case JsonObjectContract contract:
                foreach (var inner in contract.Properties.Where(inner => inner is { Ignored: false, Readable: true, Writable: true }))
                    Check(inner.ValueProvider!.GetValue(value), inner, depth: 0);
                break;
            case JsonDictionaryContract or JsonArrayContract:
                foreach (var entry in value is IDictionary map ? map.Values : (IEnumerable)value)
                    Check(entry, member, depth + 1);
                break;
        }
    }

    private static bool AllowsNull(JsonProperty member, int depth)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var (owner, name) = (member.DeclaringType!, member.UnderlyingName!);
        var context = new NullabilityInfoContext();
        var declared = owner.GetField(name, any) is { } field ? context.Create(field) : context.Create(owner.GetProperty(name, any)!);
        for (var i = 0; i < depth && declared != null; i++)
            declared = declared.ElementType ?? declared.GenericTypeArguments.LastOrDefault();
        return declared?.ReadState != NullabilityState.NotNull;
    }
}
