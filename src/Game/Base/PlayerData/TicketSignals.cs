using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.PlayerData;

/// <summary>The tickets that the player has now.</summary>
public sealed class OnAmountOfTicketChangedSignal : Signal<int>;

/// <summary>After a time without tickets, some arrive.</summary>
public sealed class OnAmountOfTicketChangeToPositiveSignal : Signal;

/// <summary>The player used the last ticket.</summary>
public sealed class BlueLifeFinishedSignal : Signal;

/// <summary>The ads that may still shorten the wait today.</summary>
public sealed class OnAmountAvailableAdsChangedSignal : Signal<int>;

/// <summary>An ad has shortened the wait for a ticket.</summary>
public sealed class DailyPuzzleAdWatchedSignal : Signal;
