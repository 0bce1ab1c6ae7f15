using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Teams.CardAlbums.Trading;

namespace Oravine.Game.Teams.CardAlbums;

public sealed class AlbumSeasonsData
{
    /// <summary>By the id of the album's event.</summary>
    public Dictionary<string, AlbumSeasonData>? Seasons = [];

    /// <summary>An album is over, and the player still has to hear of it.</summary>
    public bool IsEndDue;
}

/// <summary>The player's progress in one album.</summary>
public sealed class AlbumSeasonData(long ttl)
{
    public Dictionary<string, int> CollectedCards = [];

    /// <summary>Collected once, and not seen yet.</summary>
    public List<string> NewCards = [];

    /// <summary>The donations whose card has left the album.</summary>
    public List<string>? DonatedTeamGiftIds = [];

    /// <summary>How many cards in a row the album had already.</summary>
    public int OldCardSequence;

    /// <summary>Pack ids with the reasons of their grants, the oldest first.</summary>
    public List<KeyValuePair<string, InventoryUpdatePayload?>> QueuedPacks = [];

    public long Ttl = ttl;

    /// <summary>The player has been told that the album is over.</summary>
    public bool IsEndTold;

    /// <summary>False when there is no copy to take.</summary>
    internal bool TakeCopy(string cardId)
    {
        if (CollectedCards.GetValueOrDefault(cardId) < 1)
            return false;

        if (--CollectedCards[cardId] == 0)
        {
            CollectedCards.Remove(cardId);
            NewCards.Remove(cardId);
        }

        return true;
    }
}

/// <summary>Keeps the progress of all albums. A season must be initialised before anything else is asked of it.</summary>
public sealed class AlbumSeasonsDataModel(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<AlbumSeasonsData>(dirtyObserver, fileSystem, logger, clientDomain), IExpiredData
{
    // The season of packs that no album could take.
    private const string NoAlbum = "";

    /// <inheritdoc cref="AlbumSeasonsData.IsEndDue"/>
    public bool IsEndDue
    {
        get => Data.IsEndDue;
        set
        {
            Data.IsEndDue = value;
            Save();
        }
    }

    private Dictionary<string, AlbumSeasonData> Seasons => Data.Seasons ??= [];

    /// <summary>Adds a season, or gives a known one its new expiry.</summary>
    public void Initialize(string id, long ttl)
    {
        Seasons.TryAdd(id, new(ttl));
        Change(id, season => season.Ttl = ttl);
    }

    public void AddCard(string id, string cardId) => Change(id, season =>
    {
        var amount = season.CollectedCards[cardId] = season.CollectedCards.GetValueOrDefault(cardId) + 1;
        season.OldCardSequence = amount == 1 ? 0 : season.OldCardSequence + 1;
        if (amount == 1)
            season.NewCards.Add(cardId);
        else
            season.NewCards.Remove(cardId);
    });

    public void ResetNewCards(string id) => Change(id, season => season.NewCards.Clear());

    public bool IsNewCard(string id, string cardId) => Seasons[id].NewCards.Contains(cardId);

    public bool ShowBadgeOnAlbum(string id) => Seasons[id].NewCards.Count > 0;

    public bool IsCardExists(string id, string cardId) => GetCardAmount(id, cardId) > 0;

    public int GetCardAmount(string id, string cardId) => Seasons[id].CollectedCards.GetValueOrDefault(cardId);

    public void ClearExpiredData(long currentTime)
    {
        foreach (var (id, season) in Seasons.Where(season => season.Value.Ttl < currentTime).ToList())
        {
            Seasons.Remove(id);
            season.QueuedPacks.ForEach(pack => KeepPack(pack.Key, pack.Value));
        }

        Save();
    }

    /// <summary>Keeps a pack that is granted while no album runs, for the next one.</summary>
    public void KeepPack(string packId, InventoryUpdatePayload? payload)
    {
        Seasons.TryAdd(NoAlbum, new(long.MaxValue));
        AddPack(packId, payload, NoAlbum);
    }

    /// <summary>Gives the season the packs that were left unopened in albums which are over.</summary>
    public void TakeOverPacks(string id, IEnumerable<string> runningSeasons)
    {
        foreach (var (_, left) in Seasons.ExceptBy(runningSeasons.Append(id), season => season.Key).Where(season => season.Value.QueuedPacks.Count > 0).ToList())
        {
            Change(id, season => season.QueuedPacks.AddRange(left.QueuedPacks));
            left.QueuedPacks.Clear();
        }
    }

    public void ClearProgress(string id) => Change(id, season =>
    {
        season.CollectedCards.Clear();
        season.NewCards.Clear();
    });

    public void RemoveCard(string id, string cardId)
    {
        if (Seasons[id].TakeCopy(cardId))
            Save();
    }

    /// <summary>False when this gift has been applied before.</summary>
    public bool ApplyTeamDonation(string id, string cardId, string giftId)
    {
        var isApplied = CardsTeamTradingRules.ApplyDonation(Seasons[id], cardId, giftId);
        if (isApplied)
            Save();
        return isApplied;
    }

    public void AddPack(string packId, InventoryUpdatePayload? payload, string seasonId) => Change(seasonId, season => season.QueuedPacks.Add(new(packId, payload)));

    /// <summary>Takes out what <see cref="PeekPack"/> finds.</summary>
    public KeyValuePair<string, InventoryUpdatePayload?> RemovePack(string? packId, string seasonId)
    {
        var (index, pack) = (PeekPackId(seasonId, packId), PeekPack(seasonId, packId));
        if (index >= 0)
            Change(seasonId, season => season.QueuedPacks.RemoveAt(index));
        return pack;
    }

    /// <summary>The place of the latest pack with this id, or of the latest of all for no id; -1 when there is none.</summary>
    public int PeekPackId(string seasonId, string? packId) =>
        Seasons[seasonId]?.QueuedPacks.FindLastIndex(pack => string.IsNullOrEmpty(packId) || pack.Key == packId) ?? -1;

    /// <summary>The empty pair when there is no such pack.</summary>
    public KeyValuePair<string, InventoryUpdatePayload?> PeekPack(string seasonId, string? packId) =>
        PeekPackId(seasonId, packId) is >= 0 and var index ? Seasons[seasonId].QueuedPacks[index] : default;

    public List<KeyValuePair<string, InventoryUpdatePayload?>> GetQueuedPacks(string seasonId) => Seasons[seasonId].QueuedPacks;

    public void ClearQueuedPacks(string seasonId) => Change(seasonId, season => season.QueuedPacks.Clear());

    /// <summary>False also for a season that has expired.</summary>
    public bool IsEndTold(string seasonId) => Seasons.GetValueOrDefault(seasonId) is { IsEndTold: true };

    public void SetEndTold(string seasonId, bool isTold)
    {
        if (Seasons.ContainsKey(seasonId) && IsEndTold(seasonId) != isTold)
            Change(seasonId, season => season.IsEndTold = isTold);
    }

    public long GetTtl(string seasonId) => Seasons[seasonId].Ttl;

    public CardGenerationData GetCardGenerationData(string seasonId) => new(Seasons.GetValueOrDefault(seasonId)?.CollectedCards, GetOldCardSequence(seasonId));

    public int GetOldCardSequence(string seasonId) => Seasons.GetValueOrDefault(seasonId)?.OldCardSequence ?? 0;

    private void Change(string id, Action<AlbumSeasonData> change)
    {
        change(Seasons[id]);
        Save();
    }
}
