namespace Oravine.Game.Play.Winning.Unlocks;

/// <summary>What the win screen announces as coming next.</summary>
public sealed class FeatureUnlockConfigData
{
    public FeatureUnlockElementsWrapper? FeatureUnlockElementsWrapper { get; set; }
}

/// <summary>The unlocks, and which category goes first when two fall on one level.</summary>
public sealed class FeatureUnlockElementsWrapper
{
    public FeatureUnlockElements? FeatureUnlockElements { get; set; }

    public List<string>? PriorityList { get; set; }
}

/// <summary>The unlock level of each thing, by its name.</summary>
public sealed class FeatureUnlockElements
{
    public Dictionary<string, int>? Boosters { get; set; }

    public Dictionary<string, int>? PreBoosters { get; set; }

    public Dictionary<string, int>? Features { get; set; }

    public Dictionary<string, int>? Blockers { get; set; }
}
