using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;

namespace Oravine.Game.Home.Startup.Strategies;

/// <summary>Stands in the game's scene: ends the loading there, and lets a strategy lead the player in.</summary>
public sealed class GameSceneStart : Component
{
    protected override void OnStart()
    {
        try
        {
            SignalBus.Get<LoadingFinishedSignal>().Invoke();
            InitializeGameStartStrategy();
        }
        catch (Exception e)
        {
            CoreLogger.LogException(e);
            FailedStart.Show();
        }
    }

    private static void InitializeGameStartStrategy() => QiroApplication.RootContainer.Resolve<ILobbyInitializeStrategy.Factory>().Create().Initialize();
}
