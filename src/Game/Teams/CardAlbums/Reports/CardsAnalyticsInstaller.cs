/*
 * Binds the album's reporting services as single instances, and lets other features ask about
 * packs of the active album through ICardPackAnalytics.
 */
using Oravine.Game.Base.Analytics;

namespace Oravine.Game.Teams.CardAlbums.Reports;

[RootInstaller]
public sealed class CardsAnalyticsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<CardsAnalyticsService>().AsInterfaces();
        bind.Single<CardsMetricService>().AsInterfaces();
        // UnlessBound leaves an earlier binding of the interface in place.
        bind.Single<CardPackAnalytics>().AsInterfaces().UnlessBound();
    }
}

/// <summary>Tells the reports of other features what a pack of the active album is.</summary>
internal sealed class CardPackAnalytics(ICardsActiveEvent activeEvent, CardsDataProviderFactory providers) : ICardPackAnalytics
{
    /// <summary>
    /// Evaluated on each call, so answers follow a change of album; the factory caches providers by
    /// event id.
    /// </summary>
    private ICardsDataProvider? Album => activeEvent.IsActive ? providers.Create(activeEvent.EventId) : null;

    /// <summary>
    /// Null covers both no active album and a pack the album doesn't know.
    /// </summary>
    public string? GetPackType(string packId) => Album is { } album && album.TryGetPackConfigById(packId, out var pack) ? CardsDataUtility.GetPackTypeString(pack.Tooltip) : null;

    public IReadOnlyDictionary<string, object?>? GetPackEarnedParams(string packId, int amount) => Album?.GetPackEarnedParams(packId, amount, addExtraParams: true);
}
