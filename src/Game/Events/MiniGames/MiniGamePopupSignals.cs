using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames;

public sealed class MiniGameBadgeShownSignal : IdentitySignal<string>;

/// <summary>The badge was tapped, and the game is online.</summary>
public sealed class MiniGameBadgeClickedSignal : IdentitySignal<string>;

/// <summary>Opens the event's pop-up; the text says what for.</summary>
public sealed class MiniGameShowPopupSignal : IdentitySignal<string, string>;

/// <summary>A page of the event is shown.</summary>
public sealed class MiniGamePopupShownSignal : IdentitySignal<string, MiniGamePopupShownPayload>;

public sealed class MiniGamePopupClickedSignal : IdentitySignal<string, MiniGamePopupClickedPayload>;

public sealed class MiniGamePopupClosedSignal : IdentitySignal<string, MiniGamePopupClosedPayload>;

/// <param name="PageName">Such as "main_popup".</param>
/// <param name="ImpressionSource">Why it is shown.</param>
public sealed record MiniGamePopupShownPayload(string? PageName, string? ImpressionSource);

/// <param name="ButtonType">What was pressed.</param>
/// <param name="StageIndex">The stage that the button belongs to.</param>
/// <param name="Rewards">What the button claims.</param>
/// <param name="RewardIndex">Which of the rewards of a map.</param>
public sealed record MiniGamePopupClickedPayload(
    string? PageName, string? ImpressionSource, string? ButtonType, int? StageIndex = null, GenericRewardsData? Rewards = null, int RewardIndex = 0);

/// <param name="ButtonType">What has closed it.</param>
public sealed record MiniGamePopupClosedPayload(string? PageName, string? ImpressionSource = null, string? ButtonType = null);
