using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Realtime;

/// <summary>The verdict on the backend's reach has changed; raised right after <see cref="InternetStatusChangedSignal"/>.</summary>
public sealed class InternetConnectivityChangedSignal : Signal<bool>;

/// <summary>The pop-up of the lost connection is on the screen; a running level pauses.</summary>
public sealed class ConnectionLostPopupOpenedSignal : Signal;

/// <summary>A retry found the connection again, and the pop-up is gone.</summary>
public sealed class ConnectionLostPopupClosedSignal : Signal;
