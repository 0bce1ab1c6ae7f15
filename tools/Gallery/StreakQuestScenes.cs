using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Events.StreakQuest.Bar;
using Oravine.Game.Home.Lobby;
using Oravine.Game.Play.Boosters.SuperBooster;
using Oravine.Game.Play.Boosters.SuperBooster.Lobby;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Tools.Gallery;

/// <summary>The streak quest and the super booster.</summary>
internal static class StreakQuestScenes
{
    [PlayedScene("streak-quest/lobby")]
    private static void Lobby(TestGame game)
    {
        Start(game);
        game.Run(1);
    }

    [PlayedScene("streak-quest/locked")]
    private static void Locked(TestGame game)
    {
        (game.HasStreakQuest, game.Level) = (true, 27);
        game.Start();
    }

    [PlayedScene("streak-quest/map")]
    private static void Map(TestGame game)
    {
        Start(game);
        game.PressWhenReady("Quest bar");
    }

    [PlayedScene("streak-quest/rules")]
    private static void Rules(TestGame game)
    {
        Map(game);
        game.PressWhenReady("Map/Info");
    }

    /// <summary>A step with a chest is full, and the win that filled it climbs the ladder.</summary>
    [PlayedScene("streak-quest/claim")]
    private static void Claim(TestGame game)
    {
        Start(game);
        game.WinLevel();
        game.Finish(game.Get<EnvironmentManager>().ReturnToLobby());
    }

    [PlayedScene("streak-quest/chest")]
    private static void Chest(TestGame game)
    {
        Start(game, points: 30);
        game.PressWhenReady("Quest chest");
    }

    [PlayedScene("streak-quest/older")]
    private static void Older(TestGame game) => ShowOlder(game, points: 0);

    [PlayedScene("streak-quest/older-claim")]
    private static void OlderClaim(TestGame game) => ShowOlder(game, points: 8);

    [PlayedScene("super-booster/info")]
    private static void Info(TestGame game)
    {
        (game.HasSuperBooster, game.Level) = (true, 40);
        game.Start();
        game.MarkSuperBoosterLessonSeen();
        game.PressWhenReady("Play");
        game.PressWhenReady("About super booster");
    }

    [PlayedScene("super-booster/badge")]
    private static void Badge(TestGame game) => ShowBadge(game);

    [PlayedScene("super-booster/page")]
    private static void Page(TestGame game) => ShowBadge(game).OnClickOnline();

    /// <summary>As it opens by itself, with the lesson on it.</summary>
    [PlayedScene("super-booster/introduction")]
    private static void Introduction(TestGame game)
    {
        (game.HasSuperBooster, game.Level) = (true, 40);
        game.Start();
        game.WaitForSuperBoosterBadge().OnClickOnline();
    }

    [PlayedScene("super-booster/level")]
    private static void InLevel(TestGame game)
    {
        (game.HasSuperBooster, game.Level) = (true, 40);
        game.Start();
        game.EnterLevel();
        game.Run(1);
        game.Press("Super booster state");
    }

    /// <summary>After half a second the fireballs fly.</summary>
    [PlayedScene("super-booster/charged-level")]
    private static void ChargedLevel(TestGame game)
    {
        Charge(game);
        game.EnterLevel();
    }

    [PlayedScene("super-booster/charged")]
    private static void Charged(TestGame game)
    {
        (game.HasSuperBooster, game.Level) = (true, 40);
        game.Start();
        game.Get<SuperBoosterAssetService>().ShowFeatureActivatedPopupAsync().Forget();
    }

    [PlayedScene("super-booster/leaving")]
    private static void Leaving(TestGame game)
    {
        Charge(game);
        game.LoseLevel();
        game.Press("GIVE_UP");
    }

    [PlayedScene("super-booster/pre-level")]
    private static void PreLevel(TestGame game)
    {
        (game.HasSuperBooster, game.Level) = (true, 40);
        game.Start();
        game.MarkSuperBoosterLessonSeen();
        game.PressWhenReady("Play");
    }

    [PlayedScene("super-booster/locked")]
    private static void PreLevelLocked(TestGame game)
    {
        (game.HasSuperBooster, game.Level) = (true, 34);
        game.Start();
        game.PressWhenReady("Play");
    }

    private static void Start(TestGame game, int points = 37)
    {
        (game.HasStreakQuest, game.Level) = (true, 32);
        game.Start();
        var quest = game.Get<GoldenTileServiceProxy>();
        quest.AddToGoldenTileQueue(points);
        game.Close();
        game.Start();
    }

    private static void ShowOlder(TestGame game, int points)
    {
        game.Toggles["allow_use_generic_rewards_in_gae"] = false;
        Start(game, points: 30);
        game.Get<GoldenTileServiceProxy>().AddToGoldenTileQueue(points);
        var place = (Element)LobbyScreen.Current!.Owner;
        var bar = game.Services.Spawn(LobbyScreenGoldenTileProgressOld.Template, place);
        ((Element)bar).At(Side.Top, 0, -520);
        var widget = bar.GetBelow<LobbyScreenGoldenTileProgressOld>()!;
        widget.Initialize();
        if (points > 0)
            widget.StartLobbyReturnAnimation(static () => { }, isReturnToLobby: true);
    }

    private static SuperBoosterIconView ShowBadge(TestGame game)
    {
        (game.HasSuperBooster, game.Level) = (true, 40);
        game.Start();
        game.MarkSuperBoosterLessonSeen();
        game.Get<SuperboosterService>().GetSuperChameleonData().LevelWinStreak = 3;
        var badge = game.WaitForSuperBoosterBadge();
        badge.UpdateViewInstant(3, 5);
        return badge;
    }

    private static void Charge(TestGame game)
    {
        (game.HasSuperBooster, game.Level) = (true, 40);
        game.Start();
        game.Get<SuperboosterService>().GetSuperChameleonData().LevelWinStreak = 5;
        SuperBoosterData.SaveData();
        game.Close();
        game.Start();
    }
}
