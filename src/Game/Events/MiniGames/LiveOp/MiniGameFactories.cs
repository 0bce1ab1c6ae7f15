/*
 * Turns the sub-type of a mini-game event into the objects that run it. The strategy, rewards and
 * currency factories look the sub-type up through MiniGameKinds and let the kind they get build
 * the part from the container, so these parts can differ from game to game. The stages and
 * analytics factories skip the lookup and create the same class whatever the sub-type is.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.MiniGames.Reports;
using Oravine.Game.Events.MiniGames.Stages;

namespace Oravine.Game.Events.MiniGames.LiveOp;

/// <summary>Finds the game of a sub-type among those that are bound. Of two the first counts.</summary>
public sealed class MiniGameKinds(IReadOnlyList<IMiniGameKind> kinds, ILogger logger)
{
    /// <summary>
    /// The match is exact, so a difference in letter case counts as unsupported. wantedBy goes only
    /// into the log, to tell which factory asked, and the exception does not carry it.
    /// </summary>
    public IMiniGameKind Find(string? subType, string wantedBy)
    {
        if (kinds.FirstOrDefault(kind => kind.SubType == subType) is { } found)
            return found;
        logger.Error($"{wantedBy}: Unsupported subtype: {subType}", MiniGameUtils.LogTag);
        throw new ArgumentException($"Unsupported subtype: {subType}");
    }
}

public sealed class MiniGameStrategyFactory(Container container, MiniGameKinds kinds) : IMiniGameStrategyFactory
{
    /// <summary>
    /// Find runs before the argument object is built, so an unknown sub-type throws here and the
    /// kinds never see it.
    /// </summary>
    public IMiniGameStrategy Create(
        string? subType, string eventId, bool isFirstActivation, IMiniGameProgressionController progressionController, IMiniGameCurrencyController currencyController,
        IMiniGameLiveOpAssetController assetController, IMiniGameAnalyticsController analyticsController, bool shouldShowTutorial, MiniGameLiveOpData liveOpData) =>
        kinds.Find(subType, nameof(MiniGameStrategyFactory)).CreateStrategy(container, new(
            subType!, eventId, isFirstActivation, progressionController, currencyController, assetController, analyticsController, shouldShowTutorial, liveOpData));
}

public sealed class MiniGameRewardsControllerFactory(Container container, MiniGameKinds kinds) : IMiniGameRewardsControllerFactory
{
    public IMiniGameRewardsController Create(MiniGameLiveOpData data, IMiniGameStrategy strategy) =>
        kinds.Find(data.EventSubType, nameof(MiniGameRewardsControllerFactory)).CreateRewardsController(container, data, strategy);
}

public sealed class MiniGameCurrencyControllerFactory(Container container, MiniGameKinds kinds) : IMiniGameCurrencyControllerFactory
{
    public IMiniGameCurrencyController Create(MiniGameLiveOpData data) =>
        kinds.Find(data.EventSubType, nameof(MiniGameCurrencyControllerFactory)).CreateCurrencyController(container);
}

public sealed class MiniGameStagesControllerFactory(Container container) : IMiniGameStagesControllerFactory
{
    /// <summary>
    /// The data is not used: the controller gets it later, through its Initialize.
    /// </summary>
    public IMiniGameStagesController Create(MiniGameLiveOpData data) => container.Create<MiniGameStagesController>();
}

public sealed class MiniGameAnalyticsControllerFactory(Container container) : IMiniGameAnalyticsControllerFactory
{
    public IMiniGameAnalyticsController Create(MiniGameLiveOpData data) => container.Create<MiniGameAnalyticsController>();
}
