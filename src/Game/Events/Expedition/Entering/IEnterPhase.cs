namespace Oravine.Game.Events.Expedition.Entering;

public enum EnterPhaseTag
{
    Initialization = 0,
    DataPhase = 1,
    AssetsPreloadPhase = 2,
    AssetsPhase = 3,
    LoadingCompletion = 4,
    Finalization = 5,
}

/// <summary>One step of the way into the expedition.</summary>
public interface IEnterPhase
{
    EnterPhaseTag Tag { get; }

    /// <summary>False ends the run.</summary>
    Task<bool> Execute();
}
