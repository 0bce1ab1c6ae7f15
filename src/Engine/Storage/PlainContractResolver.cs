using System.Reflection;
using Newtonsoft.Json.Serialization;

namespace Oravine.Engine.Storage;

/// <summary>
/// Builds objects, and reads and writes their members, by reflection. The library would compile code for each of thousands
/// of members, which the start pays for and which nothing that is read once or saved now and then wins back.
/// </summary>
public class PlainContractResolver : DefaultContractResolver
{
    // The library has a switch for this, which it keeps to itself. It holds for all resolvers.
    static PlainContractResolver() =>
        typeof(DefaultContractResolver).Assembly.GetType("Newtonsoft.Json.Serialization.JsonTypeReflector")
            ?.GetField("_dynamicCodeGeneration", BindingFlags.Static | BindingFlags.NonPublic)?.SetValue(null, false);
}
