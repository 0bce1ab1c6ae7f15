using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Oravine.Game.Base.Configuration.Sections;

/// <summary>How the pieces of a generated board are ordered.</summary>
[JsonConverter(typeof(StringEnumConverter))]
public enum OrderGeneratorOption
{
    FullRandom = 0,
    LuckyRandom = 1,
    Algorithm = 2,
}

/// <summary>How boards are generated.</summary>
public sealed class RootFieldsBoardBehavior
{
    public OrderGeneratorOption OrderGeneratorOption { get; set; }
}

/// <summary>Which generated levels follow one another.</summary>
public sealed class RootFieldsLevelsProgressionSettings
{
    public bool EnableSecondFullRandomLevels { get; set; }

    public OrderGeneratorOption OrderGeneratorOption { get; set; }
}

/// <summary>Which kind of undo a level offers.</summary>
public sealed class RootFieldsBoostersInLevel
{
    public bool IsSuperUndo { get; set; }
}
