using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Oravine.Game.Base.Configuration;

/// <summary>Leaves the members with these JSON names out of what is written; reading is unchanged.</summary>
public sealed class IgnorePropertyContractResolver(params string[] propsToIgnore) : PlainContractResolver
{
    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
    {
        var property = base.CreateProperty(member, memberSerialization);
        if (propsToIgnore.Contains(property.PropertyName))
            property.ShouldSerialize = _ => false;
        return property;
    }
}
