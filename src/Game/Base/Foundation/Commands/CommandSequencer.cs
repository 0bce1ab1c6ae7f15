namespace Oravine.Game.Base.Foundation.Commands;

/// <summary>Runs commands one after another.</summary>
public sealed class CommandSequencer
{
    private readonly Queue<ICommand> _commands = new();

    public void AddCommand(ICommand command) => _commands.Enqueue(command);

    /// <summary>Fails with the first command that does; those behind it stay in the queue.</summary>
    public async Task Launch()
    {
        while (_commands.TryDequeue(out var command))
            await command.ExecuteAsync();
    }
}
