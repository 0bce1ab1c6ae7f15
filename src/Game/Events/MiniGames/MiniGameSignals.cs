using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames;

// The key of every keyed signal of the mini-games is the event's id.

/// <summary>The backend has activated the event.</summary>
public sealed class MiniGameActivatedSignal : Signal<MiniGameLiveOpData>;

public sealed class MiniGameActivatedFailedSignal : Signal<MiniGameActivatedFailedPayload>;

/// <summary>Ends the event at once.</summary>
public sealed class EndMiniGameLiveOpSignal : IdentitySignal<string>;

public sealed class MiniGameEndedSignal : IdentitySignal<string>;

public sealed class MiniGameActivatedFailedPayload
{
    public string EventId = "";
    public string? Error;
}

/// <summary>A stage has begun.</summary>
public sealed class MiniGameStageStartedSignal : IdentitySignal<string>;

/// <summary>For the reports: the goal is reached, and the stage is still the current one.</summary>
public sealed class MiniGameReportStageCompletedSignal : IdentitySignal<string>;

/// <summary>The next stage is the current one.</summary>
public sealed class MiniGameStageCompletedSignal : IdentitySignal<string, MiniGameStageCompletedPayload>;

/// <summary>The player wants the rewards of a stage.</summary>
public sealed class MiniGameStageClaimClickedSignal : IdentitySignal<string, MiniGameStageClaimClickedPayload>;

/// <summary>The claimed rewards have flown; their card packs can open.</summary>
public sealed class MiniGameStageClaimAnimationFinished : IdentitySignal<string, List<IGenericRewardData>>;

/// <param name="StageIndex">The new current stage, and so the number of completed ones.</param>
public sealed record MiniGameStageCompletedPayload(int StageIndex, bool HasCompletedAllStages);

/// <param name="RewardsCollectionAnchor">From where the rewards rise; null when nobody shows them.</param>
public sealed record MiniGameStageClaimClickedPayload(GenericRewardsData? Rewards, int StageIndex, SceneObject? RewardsCollectionAnchor);
