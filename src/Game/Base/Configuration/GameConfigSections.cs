using System.Reflection;
using Newtonsoft.Json;

namespace Oravine.Game.Base.Configuration;

/// <summary>Marks a section that the remote values supply as one JSON document under the section's name.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class RemoteDocumentAttribute : Attribute;

/// <summary>The members of <see cref="GameConfig"/> by the names of their sections.</summary>
public static class GameConfigSections
{
    /// <summary>How sections are read: a null in the text leaves the member's default, so no document can leave holes in a model.</summary>
    public static readonly JsonSerializerSettings Form = new(Json.Declared) { NullValueHandling = NullValueHandling.Ignore };

    /// <summary>Names are matched exactly.</summary>
    public static readonly IReadOnlyDictionary<string, PropertyInfo> ByName = typeof(GameConfig)
        .GetProperties(BindingFlags.Public | BindingFlags.Instance)
        .ToDictionary(member => member.GetCustomAttribute<JsonPropertyAttribute>()?.PropertyName ?? member.Name);
}
