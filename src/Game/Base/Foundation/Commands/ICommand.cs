namespace Oravine.Game.Base.Foundation.Commands;

/// <summary>A step of the start that the next one waits for.</summary>
public interface ICommand
{
    Task ExecuteAsync();
}
