using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Events.Merge.Tutorials;

/// <summary>Teaches the board-reveal game one step at a time, each when the board is ready for it and once for each player.</summary>
public interface IBoardRevealTutorialController : IDisposable
{
    /// <summary>The game should call <see cref="Evaluate"/> again.</summary>
    event Action? EvaluationRequested;

    bool AreBoardTutorialsCompleted { get; }

    /// <summary>A step is queued or running.</summary>
    bool IsBusy { get; }

    /// <summary>Queues the step at the game's badge in the lobby.</summary>
    void ShowEntryTutorial(int priority);

    /// <summary>Queues the step that is due on this board, if any.</summary>
    void Evaluate(IMergeChainTutorialConditions conditions);

    /// <summary>Drops the step that is queued or running; it stays due.</summary>
    void Cancel();
}

/// <summary>What the tutorial asks of the board.</summary>
public interface IMergeChainTutorialConditions
{
    bool TryGetProducerUpgradeItem([NotNullWhen(true)] out object? item);

    bool TryGetSecondaryProducerActivator([NotNullWhen(true)] out object? item);
}
