namespace Oravine.Game.Base.Common.Commands;

/// <summary>Makes a command by its type and executes it. What turns out to be no command is ignored.</summary>
public static class CommandBus
{
    /// <param name="args">For the constructor; it fails when none matches.</param>
    public static void Execute<T>(params object?[]? args) => Execute(typeof(T), args);

    internal static void Execute(Type command, object?[]? args) => (Activator.CreateInstance(command, args) as ICommand)?.Execute();
}
