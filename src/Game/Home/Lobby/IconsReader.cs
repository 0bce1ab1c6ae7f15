namespace Oravine.Game.Home.Lobby;

/// <summary>Has the icons and the usual header read once the lobby has come to rest, before the player opens the first pop-up that shows them.</summary>
internal sealed class IconsReader : Component, IUpdate
{
    private const float SecondsToRest = 3;

    private float _seconds;

    public void Update()
    {
        // Without a device nothing is ever drawn.
        _seconds += Drawing.Device == null ? 0 : Stage.Clock.UnscaledDelta;
        if (_seconds < SecondsToRest)
            return;
        Enabled = false;
        Pictures.ReadAhead("headers", "valley").Forget();
        Pictures.ReadAhead("icons").Forget();
    }
}
