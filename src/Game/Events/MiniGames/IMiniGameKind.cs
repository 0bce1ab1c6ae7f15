namespace Oravine.Game.Events.MiniGames;

/// <summary>A game that events can hold. Bind one to have the events of its sub-type played.</summary>
public interface IMiniGameKind
{
    /// <summary>As the backend writes it.</summary>
    string SubType { get; }

    IMiniGameStrategy CreateStrategy(Container container, MiniGameParts parts);

    IMiniGameRewardsController CreateRewardsController(Container container, MiniGameLiveOpData data, IMiniGameStrategy strategy);

    IMiniGameCurrencyController CreateCurrencyController(Container container);
}

/// <summary>The parts of an event that its game works with.</summary>
/// <param name="ShouldShowTutorial">Whether the event has a tutorial, seen or not.</param>
public sealed record MiniGameParts(
    string SubType, string EventId, bool IsFirstActivation, IMiniGameProgressionController ProgressionController, IMiniGameCurrencyController CurrencyController,
    IMiniGameLiveOpAssetController AssetController, IMiniGameAnalyticsController AnalyticsController, bool ShouldShowTutorial, MiniGameLiveOpData LiveOpData);
