using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Lives;
using Oravine.Game.Teams.Service;

namespace Oravine.Tools.Gallery;

/// <summary>The player's lives in each state, and the offers of more.</summary>
internal static class LivesScenes
{
    [Template("lives/none")]
    private static SceneObject None() => InLobby(() =>
    {
        Lose(5);
        new ShowNoLivesLeftPopupCommand(true, null, allowBulkUse: false, "level_start").Execute();
    });

    [Template("lives/some")]
    private static SceneObject Some() => InLobby(() =>
    {
        Lose(3);
        QiroApplication.RootContainer.Instance<ITeamsLivesService>(new KindTeam());
        new ShowNoLivesLeftPopupCommand(false, null, allowBulkUse: false, "lives_hud").Execute();
    });

    [Template("lives/retry")]
    private static SceneObject Retry() => LevelScenes.InGame(() =>
    {
        TestBoards.Load();
        QiroApplication.RootContainer.Resolve<EnvironmentManager>().EnterLevelNow(new(GameState.NORMALSEQUENCE));
        Lose(5);
        new ShowNoLivesLeftPopupCommand(true, null, allowBulkUse: true, "retry").Execute();
    });

    [Template("lives/next")]
    private static SceneObject Next() => InLobby(() => Lose(2), () => QiroApplication.RootContainer.Instance<ITeamsLivesService>(new KindTeam()));

    [Template("lives/limitless")]
    private static SceneObject Limitless() => InLobby(() =>
    {
        LifeSystemData.AddToLimitlessLifeAsSeconds(7300);
        Tween.Call(1.9f, Arrive);
    });

    /// <summary>Limitless lives out of a chest, on their way.</summary>
    [Template("lives/limitless-won")]
    private static SceneObject LimitlessWon() => InLobby(() => LifeSystemData.AddToLifeQueue(900));

    /// <summary>Coins of the last level on their way to the counter.</summary>
    [Template("lives/coins")]
    private static SceneObject Coins() => InLobby(() => PlayerData.AddToCoinQueue(40));

    private static void Arrive()
    {
        EventManager.InvokeCoinArrived();
        EventManager.InvokeHeartArrived();
    }

    private static void Lose(int lives)
    {
        for (var i = 0; i < lives; i++)
            LifeSystemData.LooseLife();
    }

    private static SceneObject InLobby(Action change, Action? prepare = null) => LevelScenes.InGame(() =>
    {
        QiroApplication.RootContainer.Resolve<EnvironmentManager>().ReturnToLobbyNow();
        change();
    }, prepare);

    internal sealed class KindTeam : ITeamsLivesService
    {
        event Action? ITeamsLivesService.Changed { add { } remove { } }

        public bool IsAvailable => true;

        public IReadOnlyCollection<TeamLifeDonation> Donations { get; } = [new(), new(), new()];

        public int CollectableCount => 3;

        public int Collect(string? donationId, string source, string impressionSource) => 3;
    }
}
