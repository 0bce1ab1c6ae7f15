namespace Oravine.Engine.Tests.Graphics;

public class PanoramaTests
{
    private static readonly string[] Layers = ["valley/sky"];
    private static readonly PanoramaCut Cut = new(Display.Width, 0, 9, 20);

    [Fact]
    public void The_cache_serves_the_same_cut_only_and_a_damaged_one_is_painted_anew()
    {
        using var host = new HeadlessHost();
        var folder = Folders.Current.Cache;
        var painted = PanoramaPainting.Load(folder, "sky", Layers, Cut);
        var file = Path.Combine(folder, "sky.pixels");
        var marked = File.ReadAllBytes(file);
        marked[^1] = 7;
        File.WriteAllBytes(file, marked);
        Assert.Equal(7, PanoramaPainting.Load(folder, "sky", Layers, Cut)[^1]);
        Assert.Equal(255, PanoramaPainting.Load(folder, "sky", Layers, Cut with { Width = 2000 })[^1]);

        File.WriteAllBytes(file, marked[..^40]);
        Assert.Equal(painted, PanoramaPainting.Load(folder, "sky", Layers, Cut));
    }
}
