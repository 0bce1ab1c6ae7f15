using Oravine.Game.Play.Winning;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>Draws the streak as a row of steps. It only shows: a reward is the player's from the win that earned it.</summary>
public interface IWinStreakProgressVisualizer
{
    /// <summary>Draws the streak as it stood before the win, still out of sight.</summary>
    void PrepareForWinScreen(IWinScreen winScreen);

    /// <summary>Fades in and climbs the step of the win.</summary>
    /// <param name="onWinStreakSequenceDone">Called once at the end, with whether the view's chest gave a reward.</param>
    void PlayAnimation(Action<bool>? onWinStreakSequenceDone, float chestOpenDelay);

    void Deactivate();

    /// <summary>Draws the streak as it stands, with the step that the next win would fill.</summary>
    void PrepareForDisplay(int currentWinStreak);

    void SetActive(bool isActive);
}

/// <summary>How the steps of a streak fill; all in seconds.</summary>
public sealed record WinStreakProgressBarAnimationConfig
{
    public float StickFillTime { get; init; } = 0.4f;

    public Curve StickFillAnimCurve { get; init; } = Curve.EaseInOut();

    public float StepFillTime { get; init; } = 0.4f;

    public Curve StepFillAnimCurve { get; init; } = Curve.Smooth((0, 0), (0.6f, 1.2f), (1, 1));

    /// <summary>From the start of the stick to the start of its step.</summary>
    public float StepStartTime { get; init; } = 0.4f;

    public float FadeInDuration { get; init; } = 0.2f;
}
