namespace Oravine.Game.Play.Boosters.PreBoosters;

/// <summary>What the backend sets about jokers.</summary>
public sealed class VedevIvuveJokerPreBoosterConfigData
{
    /// <summary>The bullets of one.</summary>
    public int JokerCapacity { get; init; }
}
