using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Startup.Commands;

/// <summary>Has the catalogue of the game's templates read beside the frames, and calls back whether or not that worked.</summary>
public sealed class AddressableInitializeCommand(ILogger logger, Action? addressableInitializedAction) : Base.Common.ICommand
{
    public void Execute() => Initialize().Forget();

    private async Task Initialize()
    {
        try
        {
            await Templates.Prepare();
        }
        catch (Exception e)
        {
            logger.Error($"Exception while initializing Addressables {e}", "AssetManagement");
        }

        addressableInitializedAction?.Invoke();
    }
}
