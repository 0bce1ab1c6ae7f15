/*
 * Declares the factories that make the parts of one mini-game event from its data.
 */
namespace Oravine.Game.Events.MiniGames;

/// <summary>Makes the game of an event. An unknown sub-type throws.</summary>
public interface IMiniGameStrategyFactory
{
    /// <summary>
    /// Takes the progression, currency, asset and analytics controllers as arguments, so they have
    /// to exist before the game is made.
    /// </summary>
    IMiniGameStrategy Create(
        string? subType, string eventId, bool isFirstActivation, IMiniGameProgressionController progressionController, IMiniGameCurrencyController currencyController,
        IMiniGameLiveOpAssetController assetController, IMiniGameAnalyticsController analyticsController, bool shouldShowTutorial, MiniGameLiveOpData liveOpData);
}

public interface IMiniGameRewardsControllerFactory
{
    IMiniGameRewardsController Create(MiniGameLiveOpData data, IMiniGameStrategy strategy);
}

public interface IMiniGameStagesControllerFactory
{
    IMiniGameStagesController Create(MiniGameLiveOpData data);
}

public interface IMiniGameCurrencyControllerFactory
{
    IMiniGameCurrencyController Create(MiniGameLiveOpData data);
}

public interface IMiniGameAnalyticsControllerFactory
{
    /// <summary>
    /// Needs only the data, because the strategy takes this controller in its own creation; the
    /// controller gets the strategy later, through Initialize.
    /// </summary>
    IMiniGameAnalyticsController Create(MiniGameLiveOpData data);
}
