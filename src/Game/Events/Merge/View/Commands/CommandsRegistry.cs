using System.Globalization;
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>
/// The animations that are under way, by the number of the item or the place of the cell that they animate. Whoever
/// is about to animate one of these first brings the earlier ones to their end.
/// </summary>
public interface ICommandsRegistry
{
    void RegisterCommand(int entityId, ICommand command);

    void RegisterCommand(string id, ICommand command);

    void ForceCompleteCommands(int entityId);

    void ForceCompleteCommands(string id);
}

/// <inheritdoc cref="ICommandsRegistry"/>
public sealed class CommandsRegistry : ICommandsRegistry
{
    private readonly Dictionary<string, List<IForceCompletableCommand>> _commands = [];

    public void RegisterCommand(int entityId, ICommand command) => RegisterCommand(KeyOf(entityId), command);

    public void RegisterCommand(string id, ICommand command)
    {
        if (command is not IForceCompletableCommand completable)
            return;
        if (!_commands.TryGetValue(id, out var commands))
            _commands[id] = commands = [];
        commands.Add(completable);
    }

    public void ForceCompleteCommands(int entityId) => ForceCompleteCommands(KeyOf(entityId));

    public void ForceCompleteCommands(string id)
    {
        // The key goes first: completing one animation may begin another under it.
        if (!_commands.Remove(id, out var commands))
            return;
        foreach (var command in commands)
            command.ForceComplete();
    }

    private static string KeyOf(int entityId) => entityId.ToString(CultureInfo.InvariantCulture);
}

internal static class RegistryKeys
{
    public static void RegisterCommand(this ICommandsRegistry registry, BoardElementPosition position, ICommand command) =>
        registry.RegisterCommand(position.ToString(), command);

    public static void ForceCompleteCommands(this ICommandsRegistry registry, BoardElementPosition position) =>
        registry.ForceCompleteCommands(position.ToString());
}
