using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Oravine.Game.Base.Configuration.States.Sending;

/// <summary>Keeps a member of a record out of the hash, so that a change of it alone is not sent.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotHashedAttribute : Attribute;

/// <summary>Has a member that stays out of the JSON count for the hash all the same.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class HashedAttribute : Attribute;

/// <summary>Tells a changed record from an unchanged one by 64 bits (FNV-1a) that never leave the device. One caller at a time.</summary>
public sealed class StateHashCalculator : IDisposable
{
    private const ulong OffsetBasis = 14695981039346656037;
    private const ulong Prime = 1099511628211;

    private static readonly JsonSerializer Serializer = new() { ContractResolver = new HashedMembers() };

    private readonly MemoryStream _buffer = new(65535);
    private readonly StreamWriter _writer;

    public StateHashCalculator() => _writer = new(_buffer);

    public ulong CalculateHash(State record)
    {
        Clear();
        Serializer.Serialize(_writer, record);
        _writer.Flush();
        var hash = OffsetBasis;
        foreach (var value in _buffer.GetBuffer().AsSpan(0, (int)_buffer.Length))
            hash = unchecked((hash ^ value) * Prime);
        return hash;
    }

    public void Dispose() => Clear();

    // A record that failed half-way may have left text in the writer.
    private void Clear()
    {
        _writer.Flush();
        _buffer.SetLength(0);
    }

    private sealed class HashedMembers : PlainContractResolver
    {
        protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
        {
            var property = base.CreateProperty(member, memberSerialization);
            property.Ignored = member.IsDefined(typeof(NotHashedAttribute)) || property.Ignored && !member.IsDefined(typeof(HashedAttribute));
            return property;
        }
    }
}
