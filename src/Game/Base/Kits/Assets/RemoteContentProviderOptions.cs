using System.ComponentModel.DataAnnotations;

namespace Oravine.Game.Base.Kits.Assets;

/// <summary>How patiently remote files are fetched.</summary>
public record RemoteContentProviderOptions
{
    /// <summary>Seconds for one attempt; 0 sets no limit.</summary>
    [Range(0, 3600)]
    public required int Timeout { get; init; }

    /// <summary>Attempts after the first one.</summary>
    [Range(0, 10)]
    public required int RetryCount { get; init; }

    /// <summary>0 keeps the usual limit.</summary>
    [Range(0, 50)]
    public required int RedirectLimit { get; init; }

    /// <summary>Whether downloaded bundles are used again at the next start.</summary>
    public required bool CacheContent { get; init; }
}
