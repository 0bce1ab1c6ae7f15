using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels.Timed;

/// <summary>Knows whether the running level has a clock, and whether that has been started.</summary>
public interface ITimeBaseLevelActivationProvider
{
    /// <summary>Never in a daily puzzle, which has a countdown of its own.</summary>
    bool IsTimeBaseLevelActive { get; }

    bool IsTimeBaseLevelFlowStarted { get; set; }

    void ActivateTimeBaseLevel();

    void DeactivateTimeBaseLevel();

    void Clear();
}

public sealed class TimeBaseLevelActivationProvider(IGameStateManager gameState) : ITimeBaseLevelActivationProvider
{
    private bool _isTimeBaseLevelActive;

    public bool IsTimeBaseLevelActive => _isTimeBaseLevelActive && gameState.GameState == GameState.NORMALSEQUENCE;

    public bool IsTimeBaseLevelFlowStarted { get; set; }

    public void ActivateTimeBaseLevel() => _isTimeBaseLevelActive = true;

    public void DeactivateTimeBaseLevel() => _isTimeBaseLevelActive = false;

    public void Clear() => _isTimeBaseLevelActive = IsTimeBaseLevelFlowStarted = false;
}
