using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames;

/// <summary>Sends the named report with all that is known of the event.</summary>
public sealed class MiniGameReportEventSignal : IdentitySignal<string, MiniGameReportEventPayload>;

public sealed class MiniGameMergeResourceClaimedSignal : Signal<MiniGameMergeResourceClaimedPayload>;

public sealed class MiniGameMergeBoardClosedSignal : Signal<MiniGameMergeBoardClosedPayload>;

public sealed class MiniGameReportEventPayload
{
    public string Event = "";
}

public sealed record MiniGameMergeResourceClaimedPayload(GenericRewardsData? Rewards, Dictionary<string, object?> AdditionalParams);

/// <param name="Rewards">What was collected while the board was open.</param>
public sealed record MiniGameMergeBoardClosedPayload(List<GenericRewardsData>? Rewards, Dictionary<string, object?> AdditionalParams);

// What happens on a merge board.

public sealed class MiniGameRegularBoardElementCreated : IdentitySignal<string, MiniGameEngineAnalyticsPayload>;

public sealed class MiniGameResourceBoardElementCreated : IdentitySignal<string, MiniGameEngineAnalyticsPayload>;

public sealed class MiniGameProducerBoardElementCreated : IdentitySignal<string, MiniGameEngineAnalyticsPayload>;

public sealed class MiniGameSpawnerBoardElementCreated : IdentitySignal<string, MiniGameEngineAnalyticsPayload>;

public sealed class MiniGameOutOfCurrency : IdentitySignal<string, MiniGameEngineAnalyticsPayload>;

public sealed class MiniGameBoardFull : IdentitySignal<string, MiniGameEngineAnalyticsPayload>;

public sealed class MiniGameChainCompleted : IdentitySignal<string, MiniGameEngineAnalyticsPayload>;

public sealed class MiniGameChainElementSelected : IdentitySignal<string, MiniGameEngineAnalyticsPayload>;

public sealed class MiniGameChainElementDeleted : IdentitySignal<string, MiniGameEngineAnalyticsPayload>;

public sealed class MergeGameBoardOpenedSignal : IdentitySignal<string, MiniGameEngineAnalyticsPayload>;

public sealed class MergeGameBoardClosedSignal : IdentitySignal<string, MiniGameEngineAnalyticsPayload>;

public sealed class MiniGameResourceClaimed : IdentitySignal<string, MiniGameEngineAnalyticsPayload>;

public sealed class MiniGameRewardMapButtonSignal : IdentitySignal<string, MiniGameEngineAnalyticsPayload>;

public sealed class MiniGameMilestoneStartedSignal : IdentitySignal<string, MiniGameMilestonePayload>;

public sealed class MiniGameMilestoneCompleteSignal : IdentitySignal<string, MiniGameMilestonePayload>;

/// <summary>The second producer waits for its first tap.</summary>
public sealed class MiniGameSecondaryProducerReadySignal : IdentitySignal<string>;

/// <summary>With the id of what the second producer has made; empty when that has none.</summary>
public sealed class MiniGameSecondaryProducerFiredSignal : IdentitySignal<string, string>;

/// <summary>With the index of the area.</summary>
public sealed class MiniGameLockedAreaRevealedSignal : IdentitySignal<string, int>;

public sealed class MiniGameProducerUpgradeSignal : IdentitySignal<string>;

/// <param name="miniGameAnalyticsPayload">The board at the milestone.</param>
public sealed record MiniGameMilestonePayload(GenericRewardsData? rewards, MiniGameEngineAnalyticsPayload? miniGameAnalyticsPayload);
