namespace Oravine.Game.Base.Common;

/// <summary>Something that the game does at once; longer work is started and runs on by itself.</summary>
public interface ICommand
{
    void Execute();
}
