namespace Oravine.Game.Teams.CardAlbums;

/// <summary>The album that runs now, if any.</summary>
public interface ICardsActiveEvent
{
    bool IsActive { get; }

    /// <summary>Empty while no album runs.</summary>
    string EventId { get; }

    /// <summary>The index of the level from which albums are open; none when the configuration names none.</summary>
    int? UnlockLevel { get; }

    /// <summary>Cancelled when the running album ends.</summary>
    CancellationToken CancellationToken { get; }

    int TotalCardsCollected { get; }

    /// <summary>Builds the running album's view; none when there is no album or the view can't be loaded.</summary>
    Task<AlbumScreenView?> InstantiateAlbumScreenPopup(SceneObject parent);
}

/// <summary>What the lobby's page needs of an album's view.</summary>
public abstract class AlbumScreenView : Component
{
    public abstract Task InitializeCardsPool();

    public abstract void ClearCardsPool();
}

/// <summary>Knows when albums open. No event registers an album with it yet.</summary>
public sealed class CardsActiveEvent(IUnlockLevelsData unlockLevels) : ICardsActiveEvent
{
    public const string FeatureName = "seasonal_album_seasonal_album";

    public bool IsActive => EventId.Length > 0;

    public string EventId => "";

    public int? UnlockLevel => unlockLevels.GetUnlockLevel(FeatureName);

    public CancellationToken CancellationToken => CancellationToken.None;

    public int TotalCardsCollected => 0;

    public Task<AlbumScreenView?> InstantiateAlbumScreenPopup(SceneObject parent) => Task.FromResult<AlbumScreenView?>(null);
}
