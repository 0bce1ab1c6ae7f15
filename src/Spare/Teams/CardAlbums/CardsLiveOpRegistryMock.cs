using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>Lists one invented album whatever the backend says, for development. Nothing binds it.</summary>
public sealed class CardsLiveOpRegistryMock(
    ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter, ITimeProvider timeProvider)
    : CardsLiveOpRegistry(liveOpsService, converter, metricsReporter)
{
    private const string EventId = "varro_cards_1_2024-10-01_11:23_0_1";
    private const string ThemeId = "varro_cards_development";

    protected override List<CardsResponse> ParseResponse(LiveOpsResponse liveOpsResponse)
    {
        var now = timeProvider.ServerTimeInMilliseconds;
        List<LiveOpThemeAssetData> assets =
        [
            new("Main", "themes/album-main.bundle"), new("Popups", "themes/album-popups.bundle"), new("Generic", "themes/album-generic.bundle"),
            new("varro_set_1", "themes/album-valley-cards/toys.sprite"),
        ];
        var data = new CardsLiveOpData
        {
            EventId = EventId, EventType = CardsLiveOpConst.CardsEventType, Status = LiveOpConst.Active,
            StartDate = now, EndDate = now + 365 * TimeSpan.MillisecondsPerDay,
            Theme = new(ThemeId, assets, null), NextSubEventTheme = new(ThemeId, [], null),
            Config = new()
            {
                SeasonId = ThemeId,
                GrandPrize = new([new GenericRewardChestData(RewardTypes.Chest, "varro-chest", [Coins(10), Magnets(1), Coins(20), Magnets(2)]) { Amount = 1 }]),
                Sets = [Set(1, Coins(10)), Set(2, Magnets(1)), Set(3, Coins(20))],
            },
        };
        return [new(EventId, CardsLiveOpConst.CardsEventType, data)];
    }

    private static GenericRewardData Coins(int amount) => new(RewardTypes.Basic, 0, (int)GiftType.Coin, amount);

    private static GenericRewardData Magnets(int amount) => new(RewardTypes.Basic, (int)BoosterType.Merger, (int)GiftType.Booster, amount);

    private static SetData Set(int number, IGenericRewardData reward) => new()
    {
        Id = $"album_set{number}", Position = number, Rewards = new([reward]),
        Cards = [.. Enumerable.Range(0, 3).Select(i => new CardData($"album_set{number}_card{i}", new("", ""), i, i % 6, (CardType)(i % 2), Tradable: i % 2 == 0))],
    };
}
