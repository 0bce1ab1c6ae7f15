using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>Shows one thing that the rules have done.</summary>
public interface ICommand
{
    /// <summary>Ends with the animation.</summary>
    Task Execute();
}

/// <summary>An animation that can be cut short by a later one.</summary>
public interface IForceCompletableCommand
{
    /// <summary>Shows the end at once. Does nothing when the end is shown already.</summary>
    void ForceComplete();
}

public abstract class MergeGameBaseCommand(ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken) : ICommand
{
    protected ILogger Logger => logger;

    protected ICommandsRegistry CommandsRegistry => commandsRegistry;

    /// <summary>Cancelled when the board is no longer shown.</summary>
    protected CancellationToken CancellationToken => cancellationToken;

    public abstract Task Execute();
}
