using Newtonsoft.Json.Linq;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Unclaimed;

namespace Oravine.Game.Events.MiniGames;

/// <summary>
/// The game inside an event: its rules and its own state. It stores that as JSON after every change
/// (<see cref="IMiniGamesBalanceData.SetMiniGameState"/>), and pays through <see cref="IMiniGameProgressionController.AddPoints"/>.
/// </summary>
public interface IMiniGameStrategy
{
    /// <summary>Reads its configuration and its stored state; empty text is a fresh game. Called again with all new data, so it subscribes only once.</summary>
    /// <returns>False keeps the event from starting.</returns>
    bool TryInitializeData(JToken? config, MiniGameLiveOpDataModel miniGameState);

    /// <summary>For a game that needs more of the event than its own configuration.</summary>
    bool TryInitializeData(MiniGameLiveOpData liveOpData, MiniGameLiveOpDataModel miniGameState) =>
        TryInitializeData(liveOpData.Config?.MiniGameConfig, miniGameState);

    void Deinitialize();

    /// <summary>For the game's icon and pop-up, which know its type.</summary>
    MiniGameBaseViewData GetViewData();

    /// <summary>What the player has collected and is paid when the pop-up closes, by the rewards' ids.</summary>
    IReadOnlyDictionary<string, UnclaimedRewardsDataModel> GetCollectableRewardsData();

    /// <summary>What the player is owed when the event ends, by the rewards' ids.</summary>
    IReadOnlyDictionary<string, UnclaimedRewardsDataModel> GeUnclaimedRewardsData();

    /// <summary>False keeps the event from being shown.</summary>
    Task<bool> TryPreloadAssets();

    /// <summary>Adds the game's share to the named report.</summary>
    void AddMiniGameAnalytics(Dictionary<string, object?> miniGameData, string eventName);

    /// <summary>Whether the event goes on when all its stages are done.</summary>
    bool ShouldStayActiveAfterCompletion => false;

    /// <summary>Whether the icon goes as soon as the end begins, before anything is claimed.</summary>
    bool ShouldHideIconImmediately => false;
}

/// <summary>A game that has something to do before the claims at the event's end.</summary>
public interface IMiniGameEndPreparation
{
    void PrepareForEndEvent();
}

/// <summary>Pays what a game gives beside the rewards of the stages.</summary>
public interface IMiniGameRewardsController
{
    /// <summary>Whether the end of the event also pays the stages that nobody has claimed.</summary>
    bool ShouldClaimStageRewards => true;

    /// <summary>While the event runs, when its pop-up has closed.</summary>
    Task ClaimRewards();

    /// <summary>At the end of the event.</summary>
    Task ClaimUnclaimedRewards();

    /// <summary>Grants at once, without a pop-up.</summary>
    void ClaimImmediateRewards(GenericRewardsData? rewards, string id);

    void Deinitialize();
}
