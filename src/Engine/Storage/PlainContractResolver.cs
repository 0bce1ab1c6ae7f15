using System.Reflection;
using Newtonsoft.Json.Serialization;

namespace Oravine.Engine.Storage;

/// <summary>
/// Reads and writes members by reflection. The library would compile code for each of thousands of members, which the
/// start pays for and which nothing that is read once or saved now and then wins back.
/// </summary>
public class PlainContractResolver : DefaultContractResolver
{
    protected override IValueProvider CreateMemberValueProvider(MemberInfo member) => new ReflectionValueProvider(member);
}
