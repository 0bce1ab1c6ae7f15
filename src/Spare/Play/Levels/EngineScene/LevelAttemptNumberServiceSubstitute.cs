using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Attempts;

namespace Oravine.Game.Play.Levels.EngineScene;

/// <summary>A board on its own counts no attempts. Whatever asks for them does not belong in such a scene, and is told so.</summary>
public sealed class LevelAttemptNumberServiceSubstitute : ILevelAttemptNumberService, ILevelAttemptController
{
    public void SaveAttemptStartedTime() => Log.Info("SaveAttemptStartedTime called");

    public void StartAttempt() => throw new NotImplementedException();

    public void SendAttemptSucceedLevel(int score) => throw new NotImplementedException();

    public void SendAttemptGivenUp() => throw new NotImplementedException();

    public int GetLevelAttemptNumber() => throw new NotImplementedException();

    public int GetPreviousLevelAttemptNumber() => throw new NotImplementedException();

    public void IncreaseLevelAttemptNumber() => throw new NotImplementedException();

    public void ResetLevelAttemptNumber() => throw new NotImplementedException();

    public void ResetExpertLevelAttempts() => throw new NotImplementedException();

    public int GetDlbLevelAttemptNumber() => throw new NotImplementedException();

    public void IncreaseDlbAttemptNumber() => throw new NotImplementedException();

    public void SetLevelAttemptNumber(int attemptNumber) => throw new NotImplementedException();
}
