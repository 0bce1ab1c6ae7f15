namespace Oravine.Game.Events.Tournaments;

/// <summary>A running tournament, as other features see it.</summary>
public interface ITournamentLiveOp
{
    /// <summary>"egt" for the league's.</summary>
    string? EventSubType { get; }

    /// <summary>None until the player has a place in its table.</summary>
    long? CurrentScore { get; }
}
