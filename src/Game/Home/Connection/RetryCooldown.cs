/*
 * Begin loads the seconds from the preferences, Update counts them down, and Show writes to the
 * button only when the whole second changes.
 */
namespace Oravine.Game.Home.Connection;

/// <summary>Keeps a retry button pale and counting for as many seconds of game time as the configuration last asked for.</summary>
public sealed class RetryCooldown(BigButton button) : Component, IUpdate
{
    public const string CooldownConfigKey = "connection_lost_retry_cooldown_sec";

    private float _cooldownTimer;
    private int _lastDisplayedSecond = -1;

    public void Begin()
    {
        _cooldownTimer = Math.Max(0, Preferences.Current.GetInt(CooldownConfigKey));
        // Makes Show write even if the number is the same as last time.
        _lastDisplayedSecond = -1;
        Show();
    }

    public void Stop() => _cooldownTimer = 0;

    public void Update()
    {
        if (_cooldownTimer <= 0)
            return;

        _cooldownTimer = Math.Max(0, _cooldownTimer - Stage.Clock.Delta);
        Show();
    }

    private void Show()
    {
        // Rounded up, so 4.2 seconds left show as 5 and the button opens only at 0.
        var seconds = (int)MathF.Ceiling(_cooldownTimer);
        if (seconds == _lastDisplayedSecond)
            return;

        _lastDisplayedSecond = seconds;
        button.Interactable = seconds == 0;
        button.Text = Text.Of("connection_lost_retry_cooldown", "Retry ({0})", seconds);
    }
}
