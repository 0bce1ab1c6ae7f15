namespace Oravine.Game.Base.Kits.Assets;

/// <summary>Knows where one kind of asset lies and how to get it. The asset manager asks the one whose kind it is.</summary>
public interface IRemoteAssetsService
{
    Type SupportedType { get; }

    /// <summary>Fails with an exception when there is no such asset or it can't be fetched.</summary>
    Task<T> Load<T>(IAsset asset) where T : class;

    /// <summary>Lets go of one load; false when the object did not come from here.</summary>
    bool Release(object loaded);

    Task DownloadDependencies(IAsset asset);

    bool IsCached(IAsset asset);

    /// <summary>How much of what the asset needs is here.</summary>
    DownloadStatus GetDownloadStatus(IAsset asset) => IsCached(asset) ? DownloadStatus.Done : default;
}
