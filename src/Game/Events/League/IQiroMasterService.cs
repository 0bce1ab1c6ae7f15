using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Events.League;

/// <summary>How far the player is on the way to a block's gem.</summary>
public sealed record CollectableProgressData(int collectableId, int currentProgress);

/// <summary>The league's blocks of levels, and the player's place in them. Nobody answers while there is no league.</summary>
public interface IQiroMasterService
{
    /// <summary>The blocks that were played and the present ones.</summary>
    IReadOnlyList<QiroBlock> GetAllBlocks();

    IReadOnlyList<QiroBlock> GetInitialBlocks();

    int GetTotalLevelCountOfBlocks(IReadOnlyList<QiroBlock> blocks);

    int GetCompletedGemCount();

    /// <summary>False when no block holds the player's progress.</summary>
    bool TryGetCurrentCollectableProgressData([NotNullWhen(true)] out CollectableProgressData? data);
}

/// <summary>The player's contest in the league. Nobody answers while there is none.</summary>
public interface IQiroMasterController
{
    QiroMasterState State { get; }

    bool HasJoined();

    /// <summary>The crowns that the player has won.</summary>
    int GetProgress();

    bool TryGetMyPlayerRank(out int rank);

    string? GetSavedQiroMastersEventId();

    bool IsInLeaderBoardEver();
}

/// <summary>What the backend last said of the league.</summary>
public sealed record QiroMasterState
{
    /// <summary>The name of the present block.</summary>
    public string? QiroBlock { get; init; }
}
