namespace Oravine.Game.Base.Network.ClientConfiguration;

/// <summary>The two places from which the configuration comes.</summary>
public enum SourceKind
{
    Admin = 0,

    /// <summary>The service for experiments.</summary>
    Firebase = 1,
}

/// <summary>Where one section of the configuration comes from.</summary>
public sealed class SectionControl
{
    public SourceKind Source { get; set; }

    /// <summary>Compare both places and report the differences.</summary>
    public bool Simulate { get; set; }
}
