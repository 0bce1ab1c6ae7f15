namespace Oravine.Engine.Tests.Interface;

public class PictureTests
{
    private sealed class Watched : Picture
    {
        public List<Vector2> Corners { get; } = [];

        public Watched() => Size = new(100, 50);

        public void Show() => Draw(new(new RecordingDevice()));

        protected override void Build(PictureMesh mesh, Rect area)
        {
            base.Build(mesh, area);
            foreach (var vertex in mesh.Vertices)
                Corners.Add(new(vertex.Position.X, vertex.Position.Y));
        }
    }

    private static List<Vector2> Draw(FillMethod method, int origin, bool clockwise, float amount)
    {
        using var host = new HeadlessHost();
        var picture = new Watched { Mode = PictureMode.Filled, FillMethod = method, FillOrigin = origin, FillClockwise = clockwise, FillAmount = amount };
        picture.Show();
        return picture.Corners;
    }

    [Theory]
    [InlineData(FillMethod.Horizontal, 0, true, 0.25f, -50, -25, -25, 25)]
    [InlineData(FillMethod.Horizontal, 1, true, 0.25f, 25, -25, 50, 25)]
    [InlineData(FillMethod.Vertical, 1, true, 0.5f, -50, 0, 50, 25)]
    [InlineData(FillMethod.Radial90, 0, true, 0.5f, -50, -25, 50, 25)]
    [InlineData(FillMethod.Radial180, 0, true, 0.5f, -50, -25, 0, 25)]
    [InlineData(FillMethod.Radial180, 0, false, 0.5f, 0, -25, 50, 25)]
    [InlineData(FillMethod.Radial360, 2, true, 0.25f, 0, 0, 50, 25)]
    [InlineData(FillMethod.Radial360, 2, false, 0.25f, -50, 0, 0, 25)]
    [InlineData(FillMethod.Radial360, 0, true, 0.5f, -50, -25, 0, 25)]
    public void A_fill_covers_its_part_of_the_picture(
        FillMethod method, int origin, bool clockwise, float amount, float left, float bottom, float right, float top)
    {
        var corners = Draw(method, origin, clockwise, amount);
        Assert.Equal(left, corners.Min(corner => corner.X), 3);
        Assert.Equal(right, corners.Max(corner => corner.X), 3);
        Assert.Equal(bottom, corners.Min(corner => corner.Y), 3);
        Assert.Equal(top, corners.Max(corner => corner.Y), 3);
    }

    [Fact]
    public void A_high_plate_is_stretched_between_its_corners_also_after_a_low_one_of_the_same_make()
    {
        using var host = new HeadlessHost();
        var (fresh, used) = (new Mould(Color.White) { Radius = 30 }, new Mould(Color.Black) { Radius = 30 });
        _ = CountCorners(used, height: 72);
        Assert.Equal(CountCorners(fresh, height: 200), CountCorners(used, height: 200));

        static int CountCorners(Mould mould, float height)
        {
            var device = new RecordingDevice();
            var painter = new Painter(device);
            new MouldPicture().Draw(painter, mould, new(0, 0, 300, height));
            painter.Flush();
            return device.Batches.Sum(batch => batch.VertexCount);
        }
    }

    [Fact]
    public void A_missing_drawing_is_replaced_by_one_that_is_seen_and_named_in_the_log()
    {
        using var host = new HeadlessHost();
        var sprite = Pictures.Get("icons/none-such", 40);
        Assert.Equal(40, sprite.Texture.Width);
        Assert.Contains(host.Logged, line => line.Text.Contains("icons/none-such"));
        Assert.Same(Pictures.Get("icons/coin", 40), Pictures.Get("icons/coin", 40));
    }
}
