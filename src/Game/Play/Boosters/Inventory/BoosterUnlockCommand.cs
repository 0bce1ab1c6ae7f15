using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.Boosters.Inventory;

/// <summary>Opens the boosters that the player's progress allows, before a level.</summary>
public sealed class BoosterUnlockCommand : Base.Foundation.Commands.ICommand
{
    public Task ExecuteAsync()
    {
        QiroApplication.RootContainer.Resolve<IBoosterInventoryService>().AttemptUnlockBoosters();
        return Task.CompletedTask;
    }
}
