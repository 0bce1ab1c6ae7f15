using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Network;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.WorldMap;
using Oravine.Game.Home.Lobby.Pages;
using Oravine.Harness.Expedition;
using static Oravine.Game.Events.Expedition.WorldMap.ChapterMapOrder;
using static Oravine.Game.Events.Expedition.WorldMap.ChapterState;

namespace Oravine.Game.Tests.Events.Expedition;

public sealed class WorldMapTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly TestExpedition _expedition;

    public WorldMapTests() => _expedition = new TestExpedition(_game) { HasPopups = true }.Start().Enter();

    private IExpeditionWorldMapPopupController Map => _game.Get<IExpeditionWorldMapPopupController>();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1, 0, "c1 First InitialCurrent right, c2 Middle Upcoming, c3 Middle Upcoming right, coming_soon Last Upcoming")]
    [InlineData(1, 1, "c1 First Current right, c2 Middle Upcoming, c3 Middle Upcoming right, coming_soon Last Upcoming")]
    [InlineData(2, 0, "c1 First Completed right open, c2 Middle Current, c3 Middle Upcoming right, coming_soon Last Upcoming")]
    [InlineData(2, 1, "c1 First Passed right open, c2 Middle Current, c3 Middle Upcoming right, coming_soon Last Upcoming")]
    [InlineData(3, 0, "c1 First Passed right open, c2 Middle Completed open, c3 Middle Current right, coming_soon Last Upcoming")]
    public void Each_chapter_shows_its_place_and_how_far_the_player_has_come(int current, int stage, string expected)
    {
        // What the running expedition knows is told anew; a chapter before the current one was visited.
        var chapters = Enumerable.Range(1, 3).Select(number => new NonLinearChapter
        {
            ChapterId = $"c{number}", StagesAmount = 2, Status = number < current ? NonLinearChapterInfoStatus.Completed : NonLinearChapterInfoStatus.Unreached,
        }).ToList();
        var info = new StandIns
        {
            Answers =
            {
                ["get_CurrentChapter"] = _ => new NonLinearCurrentChapterData { Id = $"c{current}" }, ["get_CurrentChapterIndex"] = _ => current,
                ["get_CurrentStageIndex"] = _ => stage, ["get_ChaptersInfo"] = _ => chapters.ToList<INonLinearChapterInfo>(),
            },
        };
        var data = new StandIns { Answers = { ["IsChapterVisited"] = id => chapters.FindIndex(chapter => chapter.ChapterId == (string)id[0]!) < current, ["get_GrandPrize"] = _ => null } };
        var provider = new NonLinearMapModelProvider(
            For<INonLinearExpeditionInfoModel>(info), For<IExpeditionExternalModel>(info), _expedition.Event,
            For<Game.Events.Expedition.LiveOp.IExpeditionDataProvider>(data), For<Game.Events.Expedition.LiveOp.IExpeditionConfigService>(info));

        var model = provider.AssembleWorldMapModel(chapters, isChapterCompleteMode: false);
        Assert.Equal(current - 1, model.CurrentChapterIndex);
        Assert.Equal(expected, string.Join(", ", model.ChapterMapModels.Select(Describe)));

        static string Describe(ChapterMapModel chapter) =>
            $"{chapter.Id} {chapter.Order} {chapter.State}{(chapter.IsRightChapter ? " right" : "")}{(chapter.IsTeleportControlsInteractable ? " open" : "")}";
    }

    [Fact]
    public void A_lone_chapter_has_no_neighbour_and_none_is_coming()
    {
        var chapter = new NonLinearChapter { ChapterId = "c1", StagesAmount = 2 };
        var provider = new NonLinearMapModelProvider(
            _expedition.Info, _game.Get<IExpeditionExternalModel>(), _expedition.Event, _expedition.Event, _game.Get<Game.Events.Expedition.LiveOp.IExpeditionConfigService>());
        var only = Assert.Single(provider.AssembleWorldMapModel([chapter], isChapterCompleteMode: false).ChapterMapModels);
        Assert.Equal((First, InitialCurrent, false, 2), (only.Order, only.State, only.IsTeleportControlsEnabled, only.Rewards!.Count));
    }

    [Fact]
    public void The_lobbys_page_shows_the_map_once_and_lets_it_go()
    {
        _game.Screens.OpenScreen(ExpeditionMapScreen.Name);
        _game.RunUntil(() => _game.IsVisible("World map"));
        _game.Screens.CloseScreenNow(ExpeditionMapScreen.Name);
        var page = _game.Screens.OpenScreen(ExpeditionMapScreen.Name);
        _game.Run(1);
        Assert.Single(Stage.FindAll<WorldMapView>());
        page.Owner.Destroy();
        _game.Run(1);
        Assert.Empty(Stage.FindAll<WorldMapView>());
    }

    [Fact]
    public void A_visited_island_can_be_chosen_and_one_in_the_clouds_says_why_not()
    {
        _game.Finish(_game.Get<INonLinearExpeditionNetworkManager>().ChangeChapter("c2"));
        var closed = Map.ShowPopupUntilClosed(chapterCompleteMode: false);
        _game.RunUntil(() => _game.IsVisible("Visit"));
        _game.Run(1);
        SignalBus.Get<LockedIslandClickedSignal>().Invoke();
        _game.RunUntil(() => _game.IsVisible("EXPEDITION_ISLAND_CLOSED"));

        _game.Press("Visit");
        _game.Finish(closed);
        Assert.Equal("c1", _game.Get<INonLinearTeleportModel>().SelectedChapterId);
    }

    [Fact]
    public void A_choice_counts_only_on_the_map_of_a_run()
    {
        var closed = Map.ShowPopupUntilClosed(chapterCompleteMode: false);
        _game.PressWhenReady("World map/Close");
        _game.Finish(closed);
        SignalBus.Get<ChapterTeleportClickedSignal>().Invoke("c1");
        Assert.Null(_game.Get<INonLinearTeleportModel>().SelectedChapterId);
    }

    [Fact]
    public void After_a_finished_chapter_the_lobbys_page_still_shows_the_map()
    {
        _game.Finish(Map.ShowPopupUntilClosed(chapterCompleteMode: true));
        var page = new Slot("Page") { Inset = default };
        Stage.Add(page);
        Assert.True(_game.Finish(Map.ShowPopupOnScreen(page)));
        _game.Run(4);
        Assert.True(_game.IsVisible("Page/World map/Island"));
    }

    [Fact]
    public void The_strip_of_a_chapter_marks_each_stage()
    {
        var page = new Slot("Page") { Inset = default };
        Stage.Add(page);
        var strip = _game.Services.Spawn("Expedition/Stages", page).Get<ChapterStagesView>()!;
        strip.Initialize(_game.Get<Game.Events.Expedition.Reports.IExpeditionLogger>());
        _game.Finish(strip.InitializeCurrentChapterStages(2, 4, []));
        var ticks = strip.StageViews.Select(view => (view.Owner.Active, view.Owner.Find("Tick")!.Active));
        Assert.Equal([(true, true), (true, false), (true, false), (true, false), (false, false)], ticks);

        _game.ExpectError("No matching Stage Set was found for provided Stages Total: 9. Trying to fallback");
        _game.Finish(strip.InitializePassedChapterStages(9, includeChapterExitPath: false));
    }

    private static T For<T>(StandIns answers) => (T)StandIn.For(typeof(T), answers);
}
