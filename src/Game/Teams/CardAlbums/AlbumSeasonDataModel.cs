/*
 * Binds a season id to the shared AlbumSeasonsDataModel, so that code for one album need not pass
 * the id around. It holds no progress itself: calls go straight to the shared model, and two
 * instances with the same id see the same state. Call Initialize first, because most lookups throw
 * for a season that is not stored.
 */
using Oravine.Game.Base.Common;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>One season of the <see cref="AlbumSeasonsDataModel"/>.</summary>
public sealed class AlbumSeasonDataModel(string seasonId, AlbumSeasonsDataModel dataModel)
{
    /// <inheritdoc cref="AlbumSeasonData.IsEndTold"/>
    public bool IsEndTold
    {
        // Gives false for a season that is not stored, and the setter then changes nothing.
        get => dataModel.IsEndTold(seasonId);
        set => dataModel.SetEndTold(seasonId, value);
    }

    /// <inheritdoc cref="AlbumSeasonsData.IsEndDue"/>
    public bool IsEndDue
    {
        get => dataModel.IsEndDue;
        // One mark for all seasons: setting it here changes what the other albums read.
        set => dataModel.IsEndDue = value;
    }

    /// <summary>
    /// Can be repeated: a known season keeps its cards and packs and only gets the new expiry.
    /// </summary>
    public void Initialize(long ttl) => dataModel.Initialize(seasonId, ttl);

    public void AddCard(string cardId) => dataModel.AddCard(seasonId, cardId);

    public void ResetNewCards() => dataModel.ResetNewCards(seasonId);

    public bool IsNewCard(string cardId) => dataModel.IsNewCard(seasonId, cardId);

    public bool ShouldShowBadgeOnAlbum() => dataModel.ShowBadgeOnAlbum(seasonId);

    public bool IsCardExists(string cardId) => dataModel.IsCardExists(seasonId, cardId);

    public int GetCardAmount(string cardId) => dataModel.GetCardAmount(seasonId, cardId);

    public void ClearProgress() => dataModel.ClearProgress(seasonId);

    public void RemoveCard(string cardId) => dataModel.RemoveCard(seasonId, cardId);

    public bool ApplyTeamDonation(string cardId, string giftId) => dataModel.ApplyTeamDonation(seasonId, cardId, giftId);

    public void PushPack(string packId, InventoryUpdatePayload? payload) => dataModel.AddPack(packId, payload, seasonId);

    /// <summary>
    /// A null or empty id takes the latest pack; with no match the result is the empty pair and
    /// nothing is removed.
    /// </summary>
    public KeyValuePair<string, InventoryUpdatePayload?> RemovePack(string? packId) => dataModel.RemovePack(packId, seasonId);

    public KeyValuePair<string, InventoryUpdatePayload?> PeekPack(string? packId) => dataModel.PeekPack(seasonId, packId);

    /// <summary>
    /// This is the stored list and not a copy, so later pushes and removals show in it; copy it
    /// before changing packs in a loop.
    /// </summary>
    public List<KeyValuePair<string, InventoryUpdatePayload?>> GetQueuedPacks() => dataModel.GetQueuedPacks(seasonId);

    /// <summary>
    /// The running seasons keep their packs; the packs of the others move to this one, and their
    /// queues are emptied.
    /// </summary>
    public void TakeOverPacks(IEnumerable<string> runningSeasons) => dataModel.TakeOverPacks(seasonId, runningSeasons);

    public void ClearQueuedPacks() => dataModel.ClearQueuedPacks(seasonId);

    public CardGenerationData GetCardGenerationData() => dataModel.GetCardGenerationData(seasonId);

    public int GetOldCardSequence() => dataModel.GetOldCardSequence(seasonId);

    public sealed class Factory(AlbumSeasonsDataModel dataModel)
    {
        public AlbumSeasonDataModel Create(string seasonId) => new(seasonId, dataModel);
    }
}
