using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Home.Startup;

/// <summary>The managers scene's object: settles the last attempt before the game's scene opens, and offers the restart.</summary>
public sealed class GameManager : MonoSingleton<GameManager>
{
    public static void RestartGame(string reason) => new RestartGameCommand(reason).Execute();

    protected override void OnCreate()
    {
        Stage.Scenes.KeepAcrossScenes(Owner);
        InitializeLevelEventDependentSingletons();
    }

    private static void InitializeLevelEventDependentSingletons() => QiroApplication.RootContainer.Create<SettleLastAttemptCommand>().Execute();
}
