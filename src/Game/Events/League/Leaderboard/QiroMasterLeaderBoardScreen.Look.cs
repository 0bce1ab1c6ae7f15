using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Screens.Details;

namespace Oravine.Game.Events.League.Leaderboard;

public sealed partial class QiroMasterLeaderBoardScreen
{
    private const float SceneryHeight = 1100;

    // Where the podium stands when somebody is on it.
    private const float GroundTop = 754;

    // The ribbon stands on the frame, which ends above the lobby's bar.
    private const float FrameTop = 168;
    private const float FrameBottom = 310;

    private readonly QiroMasterLeaderBoardToggleGroupView _toggles;
    private readonly TeamsButtonsComponentView _regions;
    private readonly TeamsMemberTooltipView _teamsTooltip = new();
    private readonly SceneryHeader _scenery = new("headers/leaderboard", SceneryHeight) { Name = "Leaderboard_HeaderArtwork" };
    private readonly Slot _body = new("Body") { Size = new(1125, 1890) };
    private readonly Slot _emptyState = State("No leaderboard", "icons/leaderboard", "LEADERBOARD_EMPTY");
    private readonly Slot _failedState = State("Failed leaderboard", "icons/wifi-off", "LEADERBOARD_FAILED");
    private readonly Plate _ground = new(Moulds.Bar with { Radius = 0, Outline = 0, Light = 0 }, "Ground") { Inset = default };
    private readonly Panel _frame = new() { Name = "Frame", Inset = new(0, 0, FrameTop, FrameBottom), Active = false };
    private LeaderboardLayoutMetrics _metrics = null!;
    private QiroMasterLeaderBoardView _view = null!;

    private QiroMasterLeaderBoardScreen(bool combinePlayerRegions)
    {
        _toggles = new(combinePlayerRegions);
        _toggles.OnToggleChange += OnToggleChanged;
        _regions = new(() => SelectRegion(false), () => SelectRegion(true));
        (_toggles.Dock, _toggles.Offset) = (Side.Top, new(0, -16));
    }

    private float GroundBelow => _frame.Active ? 24 : 120;

    private enum LeaderboardState { Shown, Empty, FailedToLoad }

    /// <summary>With a tab for each region.</summary>
    public static SceneObject BuildWithSeparateTabs() => Build(new(combinePlayerRegions: false));

    [Template(UIData.TemplateFolder + Name), UIScreen(Preload = true)]
    private static SceneObject Build() => Build(new(combinePlayerRegions: true));

    private static SceneObject Build(QiroMasterLeaderBoardScreen screen)
    {
        var header = new Slot("Header")
        {
            Size = new(1125, 480),
            Content =
            [
                screen._scenery, new Headline(Text.Of("LEADERBOARD_TITLE")) { Name = "LeaderBoard", Dock = Side.Top, Offset = new(0, -96) },
                new SmallButton(default, screen.OnLeaderBoardInfoButtonDown, Tone.Blue, "icons/about") { Name = "InfoButton", Size = new(96) }.At(Side.TopRight, -32, -110),
            ],
        };
        screen._body.Content = [screen._emptyState, screen._failedState, screen._toggles];
        screen._metrics = new(header, screen._body);
        var page = new PlayArea { screen._ground, screen._frame, header, screen._body, screen._teamsTooltip, screen._metrics, new Framing(screen) };
        return new Slot(Name) { Inset = default, Tappable = true, Content = [new Valley(), page, screen] };
    }

    /// <summary>The podium without anybody on it, and below it what there is to say.</summary>
    private static Slot State(string name, string icon, string text) => new(name)
    {
        Inset = default, Active = false,
        Content =
        [
            new Picture("league/podium", "Drums") { Size = new(1125, 372) }.At(Side.Top, 0, 372 - GroundTop),
            new Plate(Moulds.Bar with { Radius = 60 }, "Ground")
            {
                Inset = new(0, 0, GroundTop, -120),
                Content =
                [
                    new Panel { Size = new(900, 660), Content = [new Column(44) { Content = [MessageLayout.Icon(icon), MessageLayout.Message(Text.Of(text))] }] }.At(Side.Top, 0, -200),
                ],
            },
        ],
    };

    private void CreateView(LeaderboardPlayerCardController cards)
    {
        _view = new(cards, _regions) { Inset = new(0, 0, 140, 0) };
        _view.GroundBelow = GroundBelow;
        _body.Add(_view);
        _view.SiblingIndex = 0;
        // The page's parts got their services before this view existed, so it gets its own here.
        _services.InjectTree(_view);
    }

    /// <summary>Where the window leaves room beside the page, it stands in a frame before the valley.</summary>
    private void Frame(bool isFramed)
    {
        (_frame.Active, _ground.Active) = (isFramed, !isFramed);
        var top = isFramed ? FrameTop : 0;
        (_scenery.Offset, _scenery.Size, _scenery.Radius) = (new(0, -top), new(0, SceneryHeight - top), isFramed ? Panel.BedRadius : 0);
        _metrics.Below = isFramed ? FrameBottom + GroundBelow : 235;
        _view?.GroundBelow = GroundBelow;
        foreach (var state in (Slot[])[_emptyState, _failedState])
            ((Element)state.Find("Ground")!).Inset = new(0, 0, GroundTop, -GroundBelow);
    }

    private void ShowState(LeaderboardState state)
    {
        (_view.Active, _emptyState.Active, _failedState.Active) =
            (state == LeaderboardState.Shown, state == LeaderboardState.Empty, state == LeaderboardState.FailedToLoad);
        if (state != LeaderboardState.Shown)
            _view.HidePodium();
    }

    private void SetEgtTheme(bool egt)
    {
        _scenery.Art = egt ? "headers/league" : "headers/leaderboard";
        _toggles.SetEgtTheme(egt);
        _view.Activate(egt);
    }

    private sealed class Framing(QiroMasterLeaderBoardScreen screen) : Component, ILateUpdate
    {
        private const float LeastWidth = 1240;

        public void LateUpdate()
        {
            if (Display.Size.X >= LeastWidth is var isFramed && isFramed != screen._frame.Active)
                screen.Frame(isFramed);
        }
    }
}
