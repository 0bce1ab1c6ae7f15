namespace Oravine.Game.Interface.Screens;

/// <summary>What a screen is opened with. Features derive their own.</summary>
public class ScreenArguments
{
    public ScreenArguments() { }

    public ScreenArguments(int level, int round, bool isTimerOn = false) => (Level, Round, IsTimerOn) = (level, round, isTimerOn);

    public ScreenArguments(Action? onCompleteAction, Dictionary<string, object?>? extraParams = null) =>
        (OnCompleteAction, ExtraParams) = (onCompleteAction, extraParams);

    public int Level { get; set; }

    public int Round { get; set; }

    public bool IsTimerOn { get; set; }

    public bool Win { get; set; }

    /// <summary>Called once when the screen has closed, whichever way.</summary>
    public Action? OnCompleteAction { get; set; }

    /// <summary>Whether a pop-up that fills the screen hides the lobby's pages behind it.</summary>
    public bool HideLobby { get; set; } = true;

    public Dictionary<string, object?>? ExtraParams { get; set; }
}

/// <summary>What a screen is told when the player comes back to it.</summary>
public sealed class ScreenReturnArguments(Action? onCompleteAction = null)
{
    public Action? OnCompleteAction { get; } = onCompleteAction;
}

/// <param name="delay">Seconds for which the screen stays as it is before it goes.</param>
public readonly record struct CloseScreenArguments(float delay = 0);
