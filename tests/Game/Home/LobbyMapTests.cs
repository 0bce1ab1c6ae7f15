using Oravine.Backend.Levels;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby;
using Oravine.Game.Home.Lobby.Map;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.ContentBlocks;
using Oravine.Game.Play.Levels.Expert;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Rules.Checks;
using Oravine.Game.Puzzle.View;

namespace Oravine.Game.Tests.Home;

public sealed class LobbyMapTests
{
    private static IReadOnlyList<LobbyMapLevelPreviewItem> Slots => ((LobbyScreenLifeSystemMap)LobbyScreen.Current!).Path.Items;

    private static string Strip => string.Join(' ', Slots.Select(slot => slot.Active ? slot.Marker.Number.Shown : "-"));

    [Fact]
    public void Coins_that_come_home_are_heard_once()
    {
        using var game = Start(level: 12);
        game.WinLevel();
        var before = Heard();
        game.GoHome();
        game.Run(2);
        Assert.Equal(before + 1, Heard());

        static int Heard() => Audio.Plays.Count(play => play.Clip == "coinAppear");
    }

    [Fact]
    public void Every_level_that_the_backend_lists_has_a_picture_of_its_own_board()
    {
        using var game = Start(level: 1);
        var pictures = game.Get<ILobbyMapAssetsController>();
        game.RunUntil(() => pictures.IsSpriteLoaded(50));
        Assert.All(Enumerable.Range(0, 51), level => Assert.Equal((250, 250), (pictures.GetSprite(level)!.Texture.Width, pictures.GetSprite(level)!.Texture.Height)));
        Assert.Equal(51, game.Network.Requests.Select(request => $"{request.Address}").Where(address => address.Contains("/previews/")).Distinct().Count());
    }

    [Fact]
    public void The_backend_paints_each_shipped_board_in_the_colours_that_the_game_gives_it()
    {
        using var game = new TestGame { Level = 2 }.Start();
        var (configuration, settings) = (game.Get<VedevIvuveConfiguration>(), File.ReadAllText(ContentFolder.File("settings/puzzle.json")));
        Assert.All(Directory.GetFiles(ContentFolder.File("boards"), "*.json"), file =>
        {
            var cells = BoardPicture.Of(BoardDocument.Read(File.ReadAllText(file), file, configuration), configuration);
            var pixels = BoardPreview.Paint(File.ReadAllText(file), settings);
            var (columns, rows) = (cells.GetLength(0), cells.GetLength(1));
            var side = (float)BoardPreview.Side / Math.Min(columns, rows);
            // A diagonal through the middle would show a picture that is turned, mirrored or shifted.
            for (var step = -3; step <= 3; step++)
            {
                var (column, row) = (columns / 2 + step, rows / 2 + step);
                var at = 4 * (Pixel(row, rows) * BoardPreview.Side + Pixel(column, columns));
                if (cells[column, row] is { } color)
                    Assert.Equal(color, Color.Hex($"#{Convert.ToHexString(pixels, at, 3)}"));
            }

            int Pixel(int cell, int count) => (int)(BoardPreview.Side / 2f + (cell + 0.5f - count / 2f) * side);
        });
    }

    [Fact]
    public void An_expert_level_that_falls_back_shows_its_regular_board()
    {
        using var game = Start(level: 27);
        var expert = Slots[0].Marker.Picture.Sprite!.Name;
        Assert.Equal("Expert", game.Find("Now")!.GetBelow<Badge>()!.Label.Shown);
        for (var attempt = 0; attempt < ExpertLevelConst.MaxAttempts; attempt++)
        {
            game.EnterLevel();
            game.Get<IAreYouSureActions>().QuitLevel();
            game.GoHome();
        }

        game.Settle();
        Assert.Contains("Level_1001_", expert);
        Assert.Contains("Level_27_", Slots[0].Marker.Picture.Sprite!.Name);
        Assert.Null(game.Find("Now")!.GetBelow<Badge>());
    }

    [Fact]
    public void After_a_win_the_strip_begins_one_level_back_and_then_moves_on_towards_the_league()
    {
        using var game = Start(level: 117);
        var (attempts, previews) = (new List<LobbyLoadAttemptAnalyticsPayload>(), new List<int>());
        Assert.Equal("117 118 119 120 Valley League", Strip);
        game.WinLevel();
        using var heard = new Subscriptions()
            .On(SignalBus.Get<LobbyLoadAttemptAnalyticsSignal>(), attempts.Add)
            .On(SignalBus.Get<LevelPreviewRenderedAnalyticsSignal>(), preview => previews.Add(preview.Level));
        var back = game.Get<EnvironmentManager>().ReturnToLobby();
        game.RunUntil(() => attempts.Count > 0);
        Assert.Equal("117 118 119 120 Valley League", Strip);
        Assert.Equal(new(false, LevelsUntilEoc: 3, 4, 4, 0), attempts.Single());

        game.Finish(back);
        game.Run(4);
        Assert.Equal("118 119 120 Valley League -", Strip);
        Assert.Equal([117, 118, 119, 120, 118, 119, 120], previews);
        Assert.Same(game.Get<ILobbyMapAssetsController>().GetSprite(117), Slots[0].Marker.Picture.Sprite);
        Assert.True(game.CanPress("Now"));

        game.SendReports();
        var (attempt, preview) = (game.Events("lobby_load_attempt")[^1], game.Events("level_preview_rendered").Last(sent => sent["slot_index"] != null));
        Assert.Equal((3, 3), ((int)attempt["levels_until_eoc"]!, (int)attempt["successful_preview_count"]!));
        Assert.Equal((3, 120, "success", "unknown"), ((int)preview["slot_index"]!, (int)preview["level"]!, $"{preview["render_status"]}", $"{preview["error_reason"]}"));
    }

    [Fact]
    public void A_level_started_while_the_strip_moves_leaves_it_in_order()
    {
        using var game = new TestGame { Level = 12, Toggles = { ["speed_up_lobby_animations"] = true } }.Start();
        var places = Slots.Select(slot => slot.Offset).ToList();
        game.WinLevel();
        var back = game.Get<EnvironmentManager>().ReturnToLobby();
        game.RunUntil(() => Slots[1].Offset != places[1]);
        game.Finish(back);
        game.EnterLevel();
        game.GoHome();
        game.Run(3);
        Assert.Equal("13 14 15 16 17", Strip);
        Assert.Equal(places, Slots.Select(slot => slot.Offset));
        Assert.Equal([true, false, false, false, false], Slots.Select(slot => slot.Marker.Tappable));
    }

    [Fact]
    public void A_picture_that_fails_shows_the_default_one_and_is_reported()
    {
        using var game = new TestGame { Level = 112, HasPreviews = true };
        game.Backend.Edit("levels", list => list["levels"]![112]!["boards"]!.AsArray().ToList().ForEach(board => board!["screenshot"] = "previews/gone.sprite"));
        game.AllowErrors("gone");
        game.AllowErrors("Failed to load required assets.");
        game.ExpectError("Failed to load sprite for level 112. Using default sprite.");
        game.Start();
        game.RunUntil(() => game.Get<ILobbyMapAssetsController>().IsSpriteLoaded(116));
        Assert.Equal([true, false, true, true, true], Slots.Select(slot => slot.Marker.Picture.Sprite != null));
        Assert.Equal(LobbyMapLevelPreviewItem.DefaultArt, Slots[1].Marker.Picture.Art);
        Assert.False(game.IsVisible("Loader"));

        game.Screens.OpenScreen(LobbyScreen.ScreenName);
        game.SendReports();
        var failed = game.Events("level_preview_rendered").Last(sent => (int)sent["level"]! == 113);
        Assert.Equal("default_fallback", $"{failed["render_status"]}");
        Assert.NotEqual("unknown", $"{failed["error_reason"]}");
    }

    [Fact]
    public void Lists_that_overlap_leave_nobody_waiting_and_old_pictures_go()
    {
        using var game = Start(level: 30);
        var (pictures, listed) = (game.Get<ILobbyMapAssetsController>(), game.Get<ILevelStateService>().LevelStateData!.ProgressionLevels!);
        game.RunUntil(() => pictures.IsSpriteLoaded(79));
        PlayerData.Progress = 31;
        Sprite? arrived = null;
        Send(new LevelConfig { LevelIndex = 200, UniqTileBoardModels = listed[1].UniqTileBoardModels });
        Send(new LevelConfig { LevelIndex = 201, UniqTileBoardModels = listed[2].UniqTileBoardModels });
        // A picture that is in memory may be there at once.
        if (!pictures.IsSpriteLoaded(201))
        {
            Assert.True(pictures.IsLoadingSpriteInProgress(201));
            pictures.Subscribe(201, sprite => arrived = sprite);
            game.RunUntil(() => arrived != null);
        }

        Assert.Equal((false, true), (pictures.IsSpriteLoaded(29), pictures.IsSpriteLoaded(30)));

        static void Send(LevelConfig level) => SignalBus.Get<LevelsDataFetchedSignal>().Invoke(new() { ProgressionLevels = [level] });
    }

    [Fact]
    public void Going_on_in_rounds_puts_the_league_in_the_place_of_the_path()
    {
        using var game = new TestGame { Level = 121 }.Start();
        Assert.Equal("Valley League - - - -", Strip);
        game.Get<IContentBlockService>().EnterEGT();
        game.Run(2);
        Assert.Equal((false, true), (game.IsVisible("Path"), game.IsVisible("Pack")));
        Assert.Equal(LobbyScreenLifeSystemMap.EgtBackgroundName, LobbyScreen.Current!.GetBelow<ContentBlockBackgroundView>()!.ContentName);
    }

    [Theory]
    [InlineData(false, false, "Pack")]
    [InlineData(true, false, "Pack")]
    [InlineData(false, true, "Path")]
    public void The_older_lobbies_lead_into_a_level_and_back(bool isNew, bool isMap, string shown)
    {
        using var game = new TestGame { Level = 113, Toggles = { ["vi_ui_revamp_lobby"] = false, ["new_lobby"] = isNew, ["vi_levels_map_lobby"] = isMap } }.Start();
        game.WinLevel();
        game.GoHome();
        game.Run(3);
        Assert.True(game.IsVisible(shown));
        Assert.True(game.CanPress("Play"));
        Assert.Equal(isMap ? "- 114 115 116 117" : "3/10", isMap ? Strip : game.Text("Pack progress"));
    }

    private static TestGame Start(int level)
    {
        var game = new TestGame { Level = level, HasPreviews = true }.Start();
        game.RunUntil(() => game.Get<ILobbyMapAssetsController>().IsSpriteLoaded(level + 4));
        return game;
    }
}
