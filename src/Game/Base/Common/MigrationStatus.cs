using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Oravine.Game.Base.Common;

/// <summary>How far an old store has been moved into a new one.</summary>
[JsonConverter(typeof(StringEnumConverter))]
public enum MigrationStatus
{
    [EnumMember(Value = "on")] On = 0,
    [EnumMember(Value = "off")] Off = 1,
    [EnumMember(Value = "rollback")] Rollback = 2,
}
