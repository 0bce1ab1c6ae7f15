namespace Oravine.Game.Base.Kits.Actions;

/// <summary>An action that either brings a badge of the lobby up to date or opens a pop-up.</summary>
public interface IBadgeAndPopupActionHandler
{
    HandlerKind HandlerKind { get; }

    string EventName { get; }

    bool HasNewVisualUpdate();
}

public enum HandlerKind { Badge, Popup }

/// <summary>An action of which a coordinator lets only one do its work; those held back complete at once.</summary>
public interface IRunnableOnce
{
    string Identifier { get; }

    /// <summary>Called by the action when it has really run.</summary>
    Action? OnActionSuccessfullyRun { get; set; }

    bool IsRunningPrevented { get; set; }
}
