using System.Globalization;

namespace Oravine.Game.Interface.Screens.Timers;

/// <summary>Counts down in steps of game time, as minutes and seconds on a text.</summary>
public sealed class CountDownController(ITextHolder timeText) : Component, IFixedUpdate
{
    private float _currentTime;
    private bool _isActivated;

    public static event Action<CountDownController>? TimeIsDone;

    public float TimeLimit { get; private set; }

    public static string GetStringOfRestTime(float restTime)
    {
        var seconds = (int)MathF.Round(MathF.Max(restTime, 0));
        return string.Create(CultureInfo.InvariantCulture, $"{seconds / 60:00}:{seconds % 60:00}");
    }

    public void Activate(float seconds) => (TimeLimit, _currentTime, _isActivated) = (seconds, seconds, true);

    public void FixedUpdate()
    {
        if (!_isActivated)
            return;
        _currentTime -= Stage.Clock.FixedDelta;
        timeText.Text = GetStringOfRestTime(_currentTime);
        if (_currentTime >= 0)
            return;
        _isActivated = false;
        TimeIsDone?.Invoke(this);
    }
}
