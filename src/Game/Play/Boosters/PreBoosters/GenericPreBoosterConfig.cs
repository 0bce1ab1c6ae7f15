namespace Oravine.Game.Play.Boosters.PreBoosters;

/// <summary>What the backend sets about a helper; each kind has its own entries.</summary>
public sealed class GenericPreBoosterConfig
{
    public Dictionary<string, object?>? Metadata { get; set; }
}
