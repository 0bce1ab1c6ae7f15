namespace Oravine.Game.Base.Realtime;

/// <summary>How long the backend has been out of reach, in the steps that the player is told of.</summary>
public enum ConnectionHealthKind
{
    None = 0,
    Offline = 1,
    Weak = 2,
    Online = 3,
}

/// <summary>Watches the connection for features that cannot do without the backend.</summary>
public interface IConnectionCheckService
{
    /// <summary>Null until a scene that can show the pop-ups has started.</summary>
    IConnectionLostView? ConnectionLostView { get; set; }

    /// <summary>Whether a lost connection is shown to the player at all.</summary>
    bool IsActive();

    /// <summary>The last verdict; true before the first.</summary>
    bool GetConnectionState();

    ConnectionHealthKind GetConnectionHealthKind();
}

/// <summary>Tells the player that the connection is gone, or that the backend failed.</summary>
public interface IConnectionLostView
{
    /// <summary>True when the pop-up was opened: the caller stops, and the action runs after a successful retry.</summary>
    bool TryShowInternetConnectionLostPopup(string impressionSource, Action? onCompleteAction);

    /// <summary>While the game can go offline instead, this only runs the action.</summary>
    void ShowConnectionLostPopup(string impressionSource, Action? onCompleteAction);

    void ResetOpenConnectionLostPopupState();

    void ShowTechnicalErrorPopup(string errorDescription, string reason, string impressionSource, Action? onRetry);
}
