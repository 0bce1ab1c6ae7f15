namespace Oravine.Game.Base.Common;

/// <summary>The client configuration has arrived during start-up.</summary>
public sealed class ClientConfigArrivedSignal : Signal;

/// <summary>The backend has let the player in.</summary>
public sealed class OnAuthenticationFinishedSignal : Signal;

/// <summary>A login brought a new authentication token.</summary>
public sealed class OnAuthenticationTokenChangedSignal : Signal;

/// <summary>A social login changed the user id.</summary>
public sealed class OnPostLoginUserIdChanged : Signal;

public sealed class OnProfileFetchedSignal : Signal;

/// <summary>The version of the profile's configuration changed: the new version.</summary>
public sealed class OnProfileVersionUpdatedSignal : Signal<long>;

/// <summary>The check of the profile's configuration is done; listeners fetch theirs anew.</summary>
public sealed class UpdateProfileConfigurationsSignal : Signal;

public sealed class GameDataLoadedSignal : Signal;

/// <summary>The game starts over without ending the process.</summary>
public sealed class GameRestartSignal : Signal;

/// <summary>The program went to the background (true) or came back (false).</summary>
public sealed class OnApplicationPauseSignal : Signal<bool>;

/// <summary>The window gained (true) or lost (false) the focus.</summary>
public sealed class OnApplicationFocusSignal : Signal<bool>;

public sealed class TriggerOnPauseSignal : Signal;

public sealed class ApplicationWillEnterForegroundSignal : Signal;

/// <summary>A new play session was counted.</summary>
public sealed class OnSessionChangedSignal : Signal;

/// <summary>The previous state and the new one, raised while the old one is still stored.</summary>
public sealed class GameStateChangedSignal : Signal<GameState, GameState>;

/// <summary>Whether the internet can be reached.</summary>
public sealed class InternetStatusChangedSignal : Signal<bool>;

/// <summary>Show (true) or withdraw the weak-connection pop-up; the text names who asks.</summary>
public sealed class OnWeakConnectionSignal : Signal<bool, string>;

/// <summary>Show the pop-up of the lost connection; the text names who asks.</summary>
public sealed class OnConnectionLostSignal : Signal<string>;
