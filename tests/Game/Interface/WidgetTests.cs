using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Tests.Interface;

public class WidgetTests
{
    private static Picture MakeFill(FillMethod method, int origin = 0, bool clockwise = true) =>
        new(name: "Fill") { Size = new(200, 100), Mode = PictureMode.Filled, FillMethod = method, FillOrigin = origin, FillClockwise = clockwise };

    [Theory]
    [InlineData(FillMethod.Horizontal, 0, true, 0.25f, -50, 0, 0)]
    [InlineData(FillMethod.Horizontal, 1, true, 0, 100, 0, 0)]
    [InlineData(FillMethod.Vertical, 1, true, 0.5f, 0, 0, 0)]
    [InlineData(FillMethod.Radial360, 0, true, 0, 0, -50, 180)]
    [InlineData(FillMethod.Radial360, 0, false, 0, 0, -50, 0)]
    [InlineData(FillMethod.Radial360, 2, true, 0.25f, 100, 0, 270)]
    [InlineData(FillMethod.Radial180, 0, true, 0.5f, 0, 50, 0)]
    [InlineData(FillMethod.Radial90, 0, false, 0, 100, -50, 90)]
    public void A_tip_rides_on_the_edge_of_the_fill(FillMethod method, int origin, bool clockwise, float value, float x, float y, float degrees)
    {
        using var host = new HeadlessHost();
        var fill = MakeFill(method, origin, clockwise);
        var tip = new Slot("Tip");
        var bar = new GenericProgressBar { FillImage = fill, Tips = [new() { TipRect = tip }, new() { TipRect = null }] };
        Stage.Add(new Slot { Content = [fill, tip, bar] });
        bar.SetProgress(value);
        Assert.True(Vector3.Distance(new(x, y, 0), tip.WorldPosition) < 0.01f, tip.WorldPosition.ToString());
        Assert.Equal(degrees, MathF.Round(tip.EulerAngles.Z) % 360);
    }

    [Fact]
    public void A_progress_stays_within_its_limits_and_its_animation_can_be_stopped()
    {
        using var host = new HeadlessHost();
        var bar = new GenericProgressBar { FillImage = MakeFill(FillMethod.Horizontal) };
        Stage.Add(new Slot { Content = [bar.FillImage, bar] });
        foreach (var (value, shown) in new[] { (float.NaN, 0f), (-2, 0), (3, 1), (0.4f, 0.4f) })
        {
            bar.SetProgress(value);
            Assert.Equal(shown, bar.GetProgress());
            Assert.Equal(shown, bar.FillImage.FillAmount, 3);
        }

        Assert.True(bar.ShowProgressAsync(0.4f, 0.4f, 2).IsCompletedSuccessfully);
        var stopped = bar.ShowProgressAsync(0, 1, 1);
        host.Run(0.5);
        Assert.Equal(0.5f, bar.GetProgress(), 1);
        bar.SetProgress(0.2f);
        Assert.True(stopped.IsCanceled);
        host.Finish(bar.ShowProgressAsync(0, 1, 0.5f));
        Assert.Equal(1, bar.GetProgress());
    }

    /// <summary>The left half of the picture is transparent, and its borders are drawn twice as wide as they are.</summary>
    [Theory]
    [InlineData(0, 1, -95, true)]
    [InlineData(0.5f, 1, -95, false)]
    [InlineData(0.5f, 1, -5, false)]
    [InlineData(0.5f, 1, 5, true)]
    [InlineData(0.5f, 0.6f, 15, true)]
    [InlineData(0.5f, 0.6f, 25, false)]
    [InlineData(1.1f, 1, 5, false)]
    public void A_tap_goes_through_what_cannot_be_seen(float threshold, float fill, float x, bool isHit)
    {
        using var host = new HeadlessHost();
        var texture = new Texture(8, 1) { IsReadable = true };
        texture.Write(0, 0, 8, 1, [.. Enumerable.Range(0, 32).Select(i => (byte)(i < 16 ? 0 : 255))]);
        var image = Stage.Add(new CommonSlicedFilledImage(new(texture) { Border = new(2, 0, 2, 0) })
        {
            Size = new(200, 100), FillDirection = FillDirection.Right, FillAmount = fill, AlphaHitTestMinimumThreshold = threshold,
        });
        Assert.Equal(isHit, image.Contains(new(x, 0)));
        Assert.False(image.Contains(new(x, 60)));
    }

    [Theory]
    [InlineData(1215, 1)]
    [InlineData(1125, 1)]
    [InlineData(900, 0.8f)]
    public void An_element_shrinks_with_a_canvas_that_is_too_narrow(float width, float scale)
    {
        using var host = new HeadlessHost();
        var element = new Slot("Element") { Content = [new UiElementScaleManager()] };
        Stage.Add(new Slot("Root") { Size = new(width, 2000), Content = [new Canvas(), new Slot("Between") { Size = new(300), Content = [element] }] });
        host.Step();
        Assert.Equal(scale, element.Scale.X, 0.001f);
    }

    private sealed class Filled(Sprite sprite) : IDisposable
    {
        private readonly RecordingDevice _device = new();
        private readonly HeadlessHost _host = new();

        public int Cells(float amount, bool center)
        {
            Stage.Add(new Slot { Content = [new GenericSlicedFilledImage(sprite) { Size = new(100, 60), FillAmount = amount, FillCenter = center }] });
            Drawing.Device = _device;
            _host.Step();
            Drawing.Device = null;
            return _device.Batches.Sum(batch => batch.VertexCount) / 4;
        }

        public void Dispose() => _host.Dispose();
    }

    [Theory]
    [InlineData(0.0005f, true, 0)]
    [InlineData(0.05f, true, 3)]
    [InlineData(0.5f, true, 6)]
    [InlineData(1, true, 9)]
    [InlineData(1, false, 8)]
    public void A_sliced_fill_cuts_the_cells_of_its_picture(float amount, bool center, int cells)
    {
        using var filled = new Filled(new(new Texture(30, 30)) { Border = new(10), PixelsPerUnit = 1 });
        Assert.Equal(cells, filled.Cells(amount, center));
    }

    private static Slot Word(float width) => new() { Size = new(width, 20) };

    [Theory]
    [InlineData(Alignment.UpperLeft, "0,0 50,0 0,35")]
    [InlineData(Alignment.MiddleLeft, "0,22.5 50,22.5 0,57.5")]
    [InlineData(Alignment.LowerLeft, "0,45 0,80 50,80")]
    [InlineData(Alignment.UpperRight, "10,0 60,0 60,35")]
    public void Words_flow_into_rows(Alignment align, string places)
    {
        using var host = new HeadlessHost();
        Slot[] words = [Word(40), Word(40), Word(40)];
        var flow = Stage.Add(new DynamicFlowLayoutGroup { Size = new(100, 100), Spacing = 10, YMargin = 5, Align = align, Content = [words[0], words[1], words[2]] });
        host.Step();
        Assert.Equal(places, string.Join(' ', words.Select(word => FormattableString.Invariant($"{word.WorldRect.Left + 50},{50 - word.WorldRect.Top}"))));

        words[0].Size = new(150, 20);
        host.Step();
        Assert.Equal(100, words[0].Rect.Width);
        flow.Size = new(100, 0);
        host.Step();
        Assert.Equal(55, flow.Rect.Height);
    }

    [Fact]
    public void A_swipe_of_any_length_turns_one_page_and_so_does_the_wheel()
    {
        using var host = new HeadlessHost();
        var pages = new Slot("Pages") { Size = new(1200, 300) };
        var snap = new ScrollSnap(pages, 400) { SnapDuration = 0.1f };
        var seen = new List<(int, SnapSource)>();
        snap.OnSnap += (page, source) => seen.Add((page, source));
        var area = Stage.Add(new ScrollArea(Axis.Horizontal) { Size = new(400, 300), Content = [pages, snap] });
        host.Step();
        Assert.Equal([(0, SnapSource.OpeningButton), (0, SnapSource.OpeningButton)], seen);
        seen.Clear();

        var middle = Display.Size / 2;
        void Swipe(float by)
        {
            host.Drag(middle, middle + new Vector2(by, 0), 0.05);
            host.Run(0.3);
        }

        Swipe(-40);
        Assert.Equal(-400, pages.Offset.X);
        Swipe(-1000);
        Swipe(-100);
        Assert.Equal(-800, pages.Offset.X);
        Swipe(60);
        Assert.Equal([(1, SnapSource.Swipe), (2, SnapSource.Swipe), (2, SnapSource.Swipe), (1, SnapSource.Swipe)], seen);
        RawInput.Add(new(InputKind.Wheel, middle, Steps: -1));
        host.Run(0.3);
        Assert.Equal(-800, pages.Offset.X);
        area.Active = false;
        area.Active = true;
        Assert.Equal(0, pages.Offset.X);
    }

    [Fact]
    public void Children_are_spread_between_the_ends()
    {
        using var host = new HeadlessHost();
        SceneObject[] upright = [new(), new() { Active = false }, new()];
        Stage.Add(new EndPointsLayoutGroup { Size = new(100, 200), Padding = 0.5f, Content = [upright[0], upright[1], upright[2]] });
        Assert.Equal([-150, 0, 150], upright.Select(child => child.WorldPosition.Y));

        SceneObject[] across = [new(), new() { Active = false }, new(), new()];
        Stage.Add(new HorizontalEndPointsLayoutGroup { Size = new(200, 100), PaddingLeft = 20, VerticalOffset = 5, Content = [across[0], across[1], across[2], across[3]] });
        Assert.Equal([-80, 0, 10, 100], across.Select(child => child.WorldPosition.X));
        Assert.Equal(5, across[0].WorldPosition.Y);
    }

    private sealed class Section : RewardsHolderViewBase
    {
        public GenericRewardsData? Shown { get; private set; }

        public override void SetRewards(GenericRewardsData? rewardsData, TooltipAnalyticData tooltipAnalyticData, TooltipViewPayload? tooltipView) =>
            Shown = rewardsData;
    }

    [Fact]
    public void A_bundle_gets_a_section_for_each_kind_of_gift_but_coins()
    {
        using var game = new TestGame().Start();
        Templates.Register("Test/Boosters", () => new SceneObject("Boosters") { new Section() });
        Templates.Register("Test/Timed", () => new SceneObject("Timed") { new Section() });
        var viewer = new DynamicSectionsViewer("Test/Boosters", "Test/Timed");
        var bundle = Stage.Add(new SceneObject { viewer });
        viewer.Activate(new([new(100, 0, GiftType.Coin), new(2, 1, GiftType.Booster), new(30, 1, GiftType.LimitedBooster), new(3, 2, GiftType.Booster)]));
        Assert.Equal(["Boosters", "Timed"], bundle.Children.Select(child => child.Name));
        Assert.Equal([2, 3], bundle.Children[0].Get<Section>()!.Shown!.Rewards.Select(reward => reward.Amount));
    }

    private static (SpriteRenderer, SceneObject) MakeSprite(float width, float height, SpriteFit fit = SpriteFit.Sliced)
    {
        var renderer = new SpriteRenderer(new Sprite(new Texture(100, 50))) { Fit = fit };
        if (fit != SpriteFit.Simple)
            renderer.Size = new(width, height);
        return (renderer, new SceneObject { renderer });
    }

    [Fact]
    public void Sprites_hang_on_the_rectangle_of_another_sprite()
    {
        using var host = new HeadlessHost();
        var (target, parent) = MakeSprite(4, 2);
        var (child, place) = MakeSprite(1, 1);
        place.Position = new(1.5f, 0.5f, 3);
        parent.Add(place);
        var constraint = new SpriteRectConstraint(target, [new(child, AnchorPreset.TopRight)]) { LiveUpdate = true };
        parent.Add(constraint);
        Stage.Add(parent);
        target.Size = new(6, 2);
        host.Step();
        Assert.Equal((new Vector3(2.5f, 0.5f, 3), Vector2.One), (place.Position, child.Size));

        constraint.SetAnchorPreset(child, AnchorPreset.StretchFull);
        Assert.Equal(new Vector2(7, 3), child.Size);
        target.Size = new(0.1f, 0.001f);
        host.Step();
        Assert.True(child.Size is { X: >= 0.01f, Y: >= 0.01f });
    }

    [Theory]
    [InlineData(15, 0.55f)]
    [InlineData(25, 0.1f)]
    [InlineData(5, 1.5f)]
    [InlineData(0, 2)]
    public void Things_grow_as_two_others_come_together(float distance, float scale)
    {
        using var host = new HeadlessHost();
        var other = Stage.Add(new SceneObject { Position = new(10, 0, 0) });
        var scaler = new DistanceBasedScaler();
        scaler.SetTargets(Stage.Add(new SceneObject()), other);
        var scaled = Stage.Add(new SceneObject { scaler });
        host.Step();
        other.Position = new(distance, 0, 0);
        host.Step();
        Assert.Equal(scale, scaled.Scale.X, 3);
    }

    [Fact]
    public void A_layout_maximum_caps_what_the_content_asks_for()
    {
        using var host = new HeadlessHost();
        var maximum = new LayoutMaximum { MaxWidth = 200 };
        var item = new Slot { Size = new(350, 50), Content = [maximum] };
        Stage.Add(new Row { Content = [item] });
        host.Step();
        Assert.Equal(200, item.Rect.Width);
        item.Size = new(120, 50);
        host.Step();
        Assert.Equal(120, item.Rect.Width);
        item.Size = new(350, 50);
        maximum.MaxWidth = -1;
        host.Step();
        Assert.Equal(350, item.Rect.Width);
    }

    [Fact]
    public void A_shadow_lies_beneath_its_picture_and_shares_its_transparency()
    {
        var mesh = new PictureMesh();
        mesh.Quad(null, new(0, 0, 10, 10), Vector2.Zero, Vector2.One, Color.White.WithAlpha(0.5f));
        mesh.AddShadow(new(8, -8), new(0, 0, 0, 0.35f));
        Assert.Equal((12, 6, 8), (mesh.Indices.Length, mesh.ShadowIndices, mesh.Vertices.Length));
        var shadow = mesh.Vertices[mesh.Indices[0]];
        Assert.Equal((new Vector3(8, -8, 0), 0.175f), (shadow.Position, shadow.Color.A));
        Assert.Equal(Vector3.Zero, mesh.Vertices[mesh.Indices[6]].Position);
    }
}
