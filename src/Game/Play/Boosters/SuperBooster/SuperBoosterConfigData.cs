using Newtonsoft.Json;

namespace Oravine.Game.Play.Boosters.SuperBooster;

/// <summary>The settings of one named super booster.</summary>
public sealed class SuperBoosterConfigData
{
    public string? Action { get; set; }

    public int LevelsToActivate { get; set; }

    public string? OutcomeAction { get; set; }

    public int OutComePoints { get; set; }

    public int PointsPerAction { get; set; }

    public int PointsToActivate { get; set; }

    public SuperBoosterThemeData? Theme { get; set; }

    public int UnlockLevel { get; set; }
}

/// <summary>For trying out how the booster changes a level; nothing is changed until they are set.</summary>
public static class SuperBoosterCheatsParamsData
{
    public static float? SpeedMultiplier { get; set; }

    public static float? IceMovementFactor { get; set; }

    public static float? GravityPullFactor { get; set; }
}

/// <summary>A downloadable look of the super booster.</summary>
public sealed class SuperBoosterThemeData
{
    public string? Id { get; set; }

    public List<SuperBoosterClientAsset>? ClientAssets { get; set; }
}

/// <summary>One file of a theme.</summary>
public sealed class SuperBoosterClientAsset
{
    [JsonProperty("name")]
    public string? Name { get; set; }

    [JsonProperty("android")]
    public string? Path { get; set; }
}
