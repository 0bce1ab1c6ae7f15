using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The league's share of a won level, in the order in which it is called.</summary>
public interface ILeagueLevelWins
{
    /// <summary>Before the progress moves on: keeps a gem reward that this win brings for the lobby.</summary>
    void NoteGemReward();

    void TryAddNewBlockToPreviousAndCurrentBlocks();

    /// <summary>Counts the win for the collectibles and the leaderboards, and waits for no answer.</summary>
    void OnLevelWin();
}

/// <summary>The gem reward that a win has left for the lobby.</summary>
public interface ILeagueGemReward
{
    bool ShouldShow();

    /// <summary>The collectibles' progress and the chest, for the pop-up.</summary>
    ScreenArguments CreatePopUpArguments(Action onComplete);

    void SendGemCompletedStat();
}
