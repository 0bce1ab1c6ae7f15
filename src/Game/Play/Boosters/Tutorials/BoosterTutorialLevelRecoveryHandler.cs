using Newtonsoft.Json.Linq;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Recovery;

namespace Oravine.Game.Play.Boosters.Tutorials;

/// <summary>Remembers across the end of the program whether the running attempt has introduced its booster.</summary>
public interface IBoosterTutorialLevelRecoveryHandler
{
    /// <summary>The attempt is a restored one, and had done so.</summary>
    bool WasTutorialAlreadyTriggeredForAttempt { get; }

    void ResetTutorialTriggered();

    void MarkTutorialTriggered();
}

public sealed class BoosterTutorialLevelRecoveryHandler(ILevelRecoveryModeStateProvider recovery) : IBoosterTutorialLevelRecoveryHandler, ILevelRecoveryStateCustomData
{
    private bool _tutorialTriggeredInAttempt;

    public string LevelRecoveryDomain => "BoosterTutorial";

    public bool WasTutorialAlreadyTriggeredForAttempt =>
        recovery.IsSnapshotLoaded && recovery.TryLoadGameStateData<bool>(LevelRecoveryDomain, out var wasTriggered) && wasTriggered;

    public void ResetTutorialTriggered() => _tutorialTriggeredInAttempt = false;

    public void MarkTutorialTriggered() => _tutorialTriggeredInAttempt = true;

    public JToken Serialize() => _tutorialTriggeredInAttempt;
}
