using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.Boosters.PreBoosters.Inventory;

/// <summary>How an attempt went, as the helpers hear it.</summary>
public enum PreboosterLevelResultKind
{
    None = 0,
    Lose = 1,
    Win = 2,
    Cancel = 3,
}

/// <summary>Tells the helpers how an attempt went. A win is told last, when the progress has grown and the win's event is out.</summary>
public sealed class PreboosterInventoryOnLevelResultCommand(PreboosterLevelResultKind levelResultKind) : ICommand
{
    public void Execute() => QiroApplication.RootContainer.Resolve<IPreboosterInventoryService>().OnLevelResult(levelResultKind);
}
