using System.Reflection;
using System.Runtime.Serialization;

namespace Oravine.Game.Base.Common;

public static class EnumExtensions
{
    /// <summary>The text that stands for the value outside the program; empty when the value declares none.</summary>
    public static string GetEnumMemberValue<T>(this T value) where T : struct, Enum
    {
        var name = value.ToString();
        var member = typeof(T).GetField(name)?.GetCustomAttribute<EnumMemberAttribute>();
        return member is null ? "" : member.Value ?? name;
    }
}
