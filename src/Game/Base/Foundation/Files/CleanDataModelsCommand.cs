using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Foundation;

/// <summary>Deletes every document of the player. The caller restarts the game, which waits for the deletions.</summary>
public sealed class CleanDataModelsCommand : ICommand
{
    public void Execute()
    {
        var container = QiroApplication.RootContainer;
        container.Resolve<IDataModelDirtyObserver>().DeleteAll(container.ResolveAll<IWritableDataModel>()).Forget();
    }
}
