namespace Oravine.Engine.Tests.Graphics;

public sealed class PicturesTests
{
    [Fact]
    public void A_missing_picture_has_a_stand_in_and_is_named_in_the_log_once()
    {
        using var host = new HeadlessHost();

        var standIn = Pictures.Get("icons/never drawn", 48);
        Pictures.Get("icons/never drawn", 96);

        Assert.Equal(48, standIn.Texture.Height);
        Assert.Single(host.Logged, line => line.Text.Contains("'icons/never drawn'"));
    }

    [Fact]
    public void All_pictures_can_be_drawn()
    {
        using var host = new HeadlessHost();
        var folder = ContentFolder.File("art");

        foreach (var path in Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories))
            Pictures.Get(Path.GetRelativePath(folder, path)[..^4], 24);

        Assert.Empty(host.Logged);
    }
}
