namespace Oravine.Game.Base.Realtime;

/// <summary>The toggles that let the socket, and not an HTTP probe, tell whether the backend is there.</summary>
public static class ConnectionCheckConst
{
    /// <summary>Banner and pop-up come in levels too.</summary>
    public const string ConnectionLostOverWebsocketToggle = "ws_connection_lost_on";

    /// <summary>Banner and pop-up come in the lobby only.</summary>
    public const string ConnectionLostOverWebsocketExcludeLevelToggle = "ws_connection_lost_on_exclude_level";
}
