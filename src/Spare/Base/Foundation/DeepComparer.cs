using System.Collections;
using System.Reflection;

namespace Oravine.Game.Base.Foundation;

/// <summary>Compares objects by what they hold, down to their private fields. They must not contain themselves.</summary>
public static class DeepComparer
{
    private static readonly EqualityComparer<object?> Parts = EqualityComparer<object?>.Create(AreEqual);

    public static bool Compare<T>(T obj1, T obj2) => AreEqual(obj1, obj2);

    private static bool AreEqual(object? first, object? second)
    {
        if (first == null || second == null)
            return first == second;

        var type = first.GetType();
        if (type != second.GetType())
            return false;
        if (type.IsPrimitive || first is string or decimal)
            return first.Equals(second);
        if (first is IEnumerable items)
            return items.Cast<object?>().SequenceEqual(((IEnumerable)second).Cast<object?>(), Parts);

        return type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .All(field => AreEqual(field.GetValue(first), field.GetValue(second)));
    }
}
