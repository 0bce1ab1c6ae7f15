namespace Oravine.Game.Events.League;

/// <summary>What others ask of the league.</summary>
public interface IQiroMasterProgressService
{
    bool HasJoined();
}
