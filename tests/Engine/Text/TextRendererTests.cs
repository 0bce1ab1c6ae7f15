namespace Oravine.Engine.Tests.Text;

public class TextRendererTests
{
    [Fact]
    public void World_text_stands_among_the_sprites_where_its_object_is()
    {
        using var host = new HeadlessHost();
        var device = new RecordingDevice();
        Drawing.Device = device;
        var sprite = new Sprite(new Texture(4, 4, "sprite"));
        Stage.Add(new SceneObject("above") { new SpriteRenderer(sprite) { Order = 2 } });
        var text = new TextRenderer { Text = "7", Order = 1, Size = new(100, 100) };
        Stage.Add(new SceneObject("text") { text });
        text.Owner.Position = new(300, 200, 0);
        text.Owner.Scale = new(2);
        Stage.Add(new SceneObject("below") { new SpriteRenderer(sprite) });
        host.Step();
        Drawing.Device = null;

        Assert.Equal(["sprite", "letters 1", "sprite"], device.Batches.Select(batch => batch.State.Texture.Name));
        var corners = device.VerticesOf(device.Batches[1]);
        var middle = (corners[0].Position + corners[2].Position) / 2;
        Assert.Equal(300, middle.X, 3f);
        Assert.Equal(200, middle.Y, 3f);
        Assert.InRange(corners[1].Position.Y - corners[0].Position.Y, 60, 80);
    }
}
