using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.Claiming;

/// <summary>Draws the cards of the album's packs.</summary>
public interface IPackContentProvider
{
    string? ActiveEventId { get; }

    Task<List<GenericRewardCardData>?> GetCardsOrNullAsync(string packId);

    /// <summary>The id of the draw that the last cards came from.</summary>
    string? GetCurrentGenerationUuid();

    /// <summary>Why the queued pack with this id was granted; null when there is no such pack.</summary>
    InventoryUpdatePayload? GetInventoryUpdatePayload(string packId);

    /// <summary>Whether such a pack still waits in the active album's queue.</summary>
    bool IsWaiting(string packId);

    /// <summary>Takes the pack out of the album's queue.</summary>
    void DequeuePack(string packId);
}
