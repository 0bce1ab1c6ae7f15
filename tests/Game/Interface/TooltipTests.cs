/*
 * Checks where tooltips stand, which of them stay open together and what closes them. Tests send a
 * ShowTooltipSignal through Request; Show does the same and then runs the game until the tooltip
 * has opened. Open lists the texts of the views that are not closed, and InsideOf picks a target
 * within one of them to build a chain. The last test goes without the signal and sets up a view of
 * its own for a target in the world.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Tests.Interface;

public sealed class TooltipTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 2 }.Start();
    private readonly Element _root;

    public TooltipTests()
    {
        // Field initializers come first, so the game has been started by now and the container
        // instance exists.
        _root = UIContainer.Instance!.ScreenRectTransform;
        _game.Step();
    }

    /// <summary>
    /// Views that are closed but still on the stage are left out, so a closing tooltip does not
    /// count as open.
    /// </summary>
    private static List<string> Open =>
        [.. Stage.FindAll<GenericTextTooltip>().Where(view => !view.IsClosed).Select(view => view.GetBelow<Label>()!.Shown)];

    public void Dispose()
    {
        // Sent before the game is disposed, while there is still something to answer it.
        SignalBus.Get<CloseTooltipSignal>().Invoke();
        _game.Dispose();
    }

    /// <summary>
    /// At y = 1000 there is too little room above the target, so the tooltip has to go below. The
    /// rows with x = -500 and 500 test the side edges.
    /// </summary>
    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(0, 1000, false)]
    [InlineData(-500, 0, true)]
    [InlineData(500, -1100, true)]
    public void A_tooltip_stands_beside_its_target_and_on_the_display(float x, float y, bool isAbove)
    {
        const float margin = 0.04f;
        var target = Target(x, y);
        Show(target, "A text that takes some room");
        var view = Stage.Find<GenericTextTooltip>()!;
        // World coordinates start in the middle of the display, so an edge is half its size less 4
        // percent: 480 for a width of 1000.
        var (body, arrow, edge) = (view.ContentView.WorldRect, view.ArrowReference.WorldRect, Display.Size / 2 * (1 - margin));
        Assert.True(body.Left >= -edge.X - 0.1f && body.Right <= edge.X + 0.1f && body.Top <= edge.Y, body.ToString());
        // Compares two things at once: the side on which the body stands, and that the arrow
        // touches the body's edge facing the target, without a gap.
        Assert.Equal(isAbove ? (true, arrow.Top) : (false, body.Top), (body.Bottom > target.WorldRect.Top, isAbove ? body.Bottom : arrow.Bottom));
        Assert.InRange(arrow.Center.X, body.Left, body.Right);
        Assert.False(arrow.Overlaps(target.WorldRect));
    }

    [Fact]
    public void A_tooltip_inside_another_one_keeps_it_open_and_takes_the_place_of_those_above()
    {
        Show(Target(0, 0), "0");
        Show(InsideOf("0"), "1");
        Show(InsideOf("1"), "2");
        Show(InsideOf("2"), "3");
        Assert.Equal(["0", "1", "2", "3"], Open);
        // Asked for from inside "1", the new tooltip closes "2" and "3", which stood above it, but
        // neither "1" nor its parent "0".
        Show(InsideOf("1"), "new");
        Assert.Equal(["0", "1", "new"], Open);
        // A target outside of the chain still leaves the lowest tooltip open; it takes closeOthers
        // to remove that one too.
        Show(Target(100, 0), "outside");
        Assert.Equal(["0", "outside"], Open);
        Show(InsideOf("0"), "alone", closeOthers: true);
        Assert.Equal(["alone"], Open);
    }

    [Fact]
    public void Tooltips_go_with_time_or_a_press_beside_them()
    {
        Show(Target(0, 0), "timed", byTime: true);
        // Show has already run 0.6 seconds, so the tooltip is still open after 5.1 seconds and
        // gone after 5.9.
        _game.Run(4.5);
        Assert.Equal(["timed"], Open);
        _game.Run(0.8);
        Assert.Empty(Open);

        Show(Target(0, 0), "pressed", byClick: true);
        // A press on the tooltip itself must not close it; the one in the corner of the display
        // does.
        _game.Press("Body");
        _game.Run(0.2);
        Assert.Equal(["pressed"], Open);
        _game.PressAt(10, 10);
        _game.Run(0.2);
        Assert.Empty(Open);
    }

    [Fact]
    public void What_is_closed_or_taken_back_on_its_way_does_not_stay()
    {
        Request(Target(0, 0), "closed");
        Request(Target(0, 0), "dropped");
        // One frame is less than a tooltip needs to open, so the close signal meets both requests
        // on their way.
        _game.Step();
        SignalBus.Get<CloseTooltipSignal>().Invoke();
        _game.Run(1);
        Assert.Empty(Open);

        using var cancelled = new CancellationTokenSource();
        Request(Target(0, 0), "taken back", cancelled.Token);
        cancelled.Cancel();
        _game.Run(1);
        Assert.Empty(Open);
        // A cancelled request must not block those that come after it.
        Show(Target(0, 0), "next");
        Assert.Equal(["next"], Open);
    }

    [Fact]
    public void A_tooltip_of_another_world_follows_its_target_until_it_is_gone()
    {
        var target = Stage.Add(new SceneObject());
        var eye = Stage.Add(Drawing.MakeFlatCamera()).Get<Camera>()!;
        var view = new WorldTooltip { ContentView = new Slot(), ArrowReference = new() };
        view.Inject(_game.Get<IUIContainerService>(), new Eye(eye));
        var tooltip = new Slot("Tooltip") { Content = [view] };
        _root.Add(tooltip);
        view.Initialize(new WorldData(target));
        // Moved only after Initialize, so the offset checked below can only come from following
        // the target. The flat camera maps world units to the same offsets.
        target.Position = new(100, 50, 0);
        _game.Step();
        Assert.True(Vector2.Distance(new(100, 50), tooltip.Offset) < 0.1f);
        target.Destroy();
        // Some frames without the target: the view has to notice that it is gone instead of
        // logging errors.
        _game.Run(0.1);
        Assert.DoesNotContain(_game.Logged, line => line.Level == Engine.LogLevel.Error);
    }

    private Element Target(float x, float y)
    {
        var target = new Slot("Target") { Size = new(100), Offset = new(x, y) };
        _root.Add(target);
        return target;
    }

    /// <summary>
    /// Takes the last match on the stage, and throws if no tooltip has this text.
    /// </summary>
    private static Element InsideOf(string text) => Stage.FindAll<GenericTextTooltip>().Last(view => view.GetBelow<Label>()!.Shown == text).ContentView;

    /// <summary>
    /// The 0.6 seconds give the tooltip time to open; without them, Open and the positions would be
    /// read too early.
    /// </summary>
    private void Show(Element target, string text, bool closeOthers = false, bool byTime = false, bool byClick = false)
    {
        Request(target, text, default, closeOthers, byTime, byClick);
        _game.Run(0.6);
    }

    /// <summary>
    /// Only sends the signal and steps no frame, so a test can still cancel or close the tooltip
    /// before it shows.
    /// </summary>
    private static void Request(Element target, string text, CancellationToken token = default, bool closeOthers = false, bool byTime = false, bool byClick = false) =>
        SignalBus.Get<ShowTooltipSignal>().Invoke(new(
            GenericTextTooltip.Asset, new GenericTextTooltipData(target, "", text, 0.04f), default, token, closeOthers, byTime, byClick));

    private sealed record Eye(Camera? Camera) : IExpeditionCameraProvider;

    private sealed class WorldTooltip : TooltipView<WorldData>;

    private sealed class WorldData : BaseToolTipData
    {
        public WorldData(SceneObject target) : base(target) => IsWorldSpace = true;
    }
}
