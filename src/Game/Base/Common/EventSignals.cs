namespace Oravine.Game.Base.Common;

public sealed class CalendricWinStreakEventCreatedSignal : Signal;

public sealed class CalendricWinStreakEventFinishedSignal : Signal;

public sealed class CalendricWinStreakOnlineSpecialEventCreatedSignal : Signal<OnlineSpecialEvent>;

public sealed class CalendricWinStreakResetWinStreakSignal : Signal;

/// <summary>A level counted for the win streak.</summary>
public sealed class CalendricWinStreakLevelCompletedSignal : Signal;

public sealed class OnQiroPassCompleteSignal : Signal;

/// <summary>The player has come back from buying the season pass.</summary>
public sealed class QiroPassLobbyReturnSignal : Signal;

public sealed class QiroMasterPlayerProgressUpdatedSignal : Signal;

/// <summary>Nobody raises it: what changes for the league's player is told by <see cref="QiroMasterPlayerProgressUpdatedSignal"/>.</summary>
public sealed class QiroMasterStatusUpdatedSignal : Signal;

/// <inheritdoc cref="QiroMasterStatusUpdatedSignal"/>
public sealed class QiroMasterActivatedSignal : Signal;

public sealed class QiroMasterEnterAnimationStartSignal : Signal;

public sealed class OnQiroMasterLeaderBoardOpenSignal : Signal;

public sealed class OnQiroMasterLeaderBoardClosedSignal : Signal;

/// <summary>For analytics: how far the player has come on the way into the league.</summary>
public sealed class EnterQiroMasterFlowSignal : Signal<EnterQiroMastersFlowStep>;

/// <summary>For analytics: whether joining the league worked.</summary>
public sealed class EnterQiroMastersSignal : Signal<bool>;
