namespace Oravine.Game.Base.Common;

/// <summary>The lobby is ready, so the loading panel may go.</summary>
public sealed class LoadingPanelDisableSignal : Signal;

/// <summary>The index of the lobby page that was chosen.</summary>
public sealed class NavigationMenuChangedSignal : Signal<int>;

/// <summary>Whether the pages of the lobby can be swiped.</summary>
public sealed class UpdateSwipeMenuEnableStatusSignal : Signal<bool>;

/// <summary>Whether the interface takes more than one finger at a time.</summary>
public sealed class EnableUIMultiTouchSignal : Signal<bool>;

/// <summary>A feature that fills the screen hides (false) or shows the general canvases.</summary>
public sealed class ToggleGeneralCanvasesVisibilitySignal : Signal<bool>;

/// <summary>The lobby greets the player of a new session.</summary>
public sealed class WelcomeManagerStartSignal : Signal;

public sealed class WelcomeManagerEndSignal : Signal;

/// <summary>What happens on a return to the lobby is over.</summary>
public sealed class LobbyReturnActionsEndSignal : Signal;

/// <summary>The list of live events was fetched.</summary>
public sealed class AllEventsUpdatedSignal : Signal;

/// <summary>The pop-up before a level opened (true) or closed.</summary>
public sealed class PreLevelVisibilityStatusChangedSignal : Signal<bool>;

public sealed class ClosePreBoosterPopUpSignal : Signal;

public sealed class ReopenPreBoosterPopUpSignal : Signal;

public sealed class PreboosterPurchaseIconClicked : Signal;

public sealed class RefreshPlayButtonUISignal : Signal;

/// <summary>What the next level brings has changed.</summary>
public sealed class UpdatePlayButtonUISignal : Signal;

public sealed class MultiplierRewardClaimedSignal : Signal;

/// <summary>Whether the lobby shows how far the golden tiles have come.</summary>
public sealed class SetGoldenTileUIStateSignal : Signal<bool>;

public sealed class CollectableTabActivatedSignal : Signal;

/// <summary>A badge in the settings was tapped: the feature behind it.</summary>
public sealed class SettingBadgeButtonClickSignal : Signal<string>;

/// <summary>The camera remembers its size.</summary>
public sealed class SaveCurrentCameraSizeSignal : Signal;

/// <summary>The camera takes the lobby's size.</summary>
public sealed class UpdateCameraSizeForLobbySignal : Signal;

/// <summary>The camera returns to the size that it remembers.</summary>
public sealed class UpdateLastCameraSizeSignal : Signal;

// Rooms have no place in the lobby of this version, and nobody raises their signals.

public sealed class RoomProgressChangedSignal : Signal;

public sealed class RoomItemClaimedSignal : Signal<int, int>;

public sealed class RoomScreenshotSignal : Signal<int>;
