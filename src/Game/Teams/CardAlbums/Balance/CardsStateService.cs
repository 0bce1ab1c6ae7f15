/*
 * Translates the albums' progress between the live AlbumSeasonsData and the state record of its
 * domain. SerializeInternal and Deserialize go through ToState and ToSeason, two halves of one
 * mapping that have to change together. Raise joins a guest's record into an account's, so that
 * collected cards and queued packs are not lost. The installer at the end registers the service
 * and the data model.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Teams.CardAlbums.Balance;

/// <summary>The record of the domain "cards".</summary>
public sealed class AlbumSeasonsStateData : State
{
    public Dictionary<string, AlbumSeasonStateData>? Seasons = [];
}

/// <param name="QueuedPacks">Pack ids, each with the season's expiry.</param>
public sealed record AlbumSeasonStateData(
    int OldCardSequence, long Ttl, Dictionary<string, CardAmountStateData>? CollectedCards, List<KeyValuePair<string, long>>? QueuedPacks)
{
    public List<string>? DonatedTeamGiftIds { get; init; } = [];
}

public sealed record CardAmountStateData(int Amount);

/// <summary>Carries the albums' progress. After a fetch no card is new, and no queued pack knows why it was granted.</summary>
public sealed class CardsStateService(ILogger logger) : StateServiceBase<AlbumSeasonsStateData>(logger, typeof(AlbumSeasonsData))
{
    public const string DomainName = "cards";

    public override string Domain => DomainName;

    public override bool IsMigratedFromLegacy => false;

    protected override AlbumSeasonsStateData SerializeInternal(IDataModelProvider provider) =>
        new() { Seasons = (provider.Get<AlbumSeasonsData>().Seasons ?? []).ToDictionary(season => season.Key, season => ToState(season.Value)) };

    /// <summary>
    /// Replaces the live seasons as a whole; nothing that was in the model before is merged in.
    /// </summary>
    protected override void Deserialize(AlbumSeasonsStateData record, IDataModelProvider provider) =>
        provider.Get<AlbumSeasonsData>().Seasons = Required(record.Seasons).ToDictionary(season => season.Key, season => ToSeason(season.Value));

    /// <summary>
    /// For a season found in both records each card keeps the greater amount: 3 and 5 give 5, not
    /// 8. Packs A, A, B joined with A, A, A, C give A, A, B, A, C. Whatever the with expression
    /// leaves out, such as the sequence, the expiry and the donated gift ids, stays the account's.
    /// </summary>
    protected override void Raise(AlbumSeasonsStateData account, AlbumSeasonsStateData guest) =>
        account.Seasons = Belongings.Raise(account.Seasons, guest.Seasons, (own, other) => own with
        {
            CollectedCards = Belongings.Raise(own.CollectedCards, other.CollectedCards, (card, same) => new(Math.Max(card.Amount, same.Amount))),
            QueuedPacks = MorePacks(own.QueuedPacks ?? [], other.QueuedPacks ?? []),
        });

    // Of each kind as many as the one has who has more.
    private static List<KeyValuePair<string, long>> MorePacks(List<KeyValuePair<string, long>> own, List<KeyValuePair<string, long>> other) =>
        [.. own, .. other.GroupBy(pack => pack.Key).SelectMany(kind => kind.Skip(own.Count(pack => pack.Key == kind.Key)))];

    /// <summary>
    /// Of a queued pack only its id is written. Its update payload is dropped, and the season's
    /// expiry takes that place in the pair.
    /// </summary>
    private static AlbumSeasonStateData ToState(AlbumSeasonData season) => new(
        season.OldCardSequence, season.Ttl,
        season.CollectedCards.ToDictionary(card => card.Key, card => new CardAmountStateData(card.Value)),
        season.QueuedPacks.ConvertAll(pack => KeyValuePair.Create(pack.Key, season.Ttl)))
    {
        DonatedTeamGiftIds = [.. season.DonatedTeamGiftIds ?? []],
    };

    /// <summary>
    /// The expiry stored with each pack is not read back; the season's own Ttl counts. Missing
    /// cards or gift ids become empty collections, whereas the queued packs go through Required.
    /// </summary>
    private static AlbumSeasonData ToSeason(AlbumSeasonStateData state) => new(state.Ttl)
    {
        QueuedPacks = Required(state.QueuedPacks).ConvertAll(pack =>
            new KeyValuePair<string, InventoryUpdatePayload?>(pack.Key, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Unknown))),
        OldCardSequence = state.OldCardSequence,
        DonatedTeamGiftIds = [.. state.DonatedTeamGiftIds ?? []],
        CollectedCards = (state.CollectedCards ?? []).ToDictionary(card => card.Key, card => card.Value.Amount),
    };
}

[RootInstaller]
public sealed class CardsMigrationInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<CardsStateService>().AsInterfaces();
        bind.Single<AlbumSeasonsDataModel>().AsInterfacesAndSelf().With(nameof(AlbumSeasonsDataModel));
    }
}
