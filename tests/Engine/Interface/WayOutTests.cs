namespace Oravine.Engine.Tests.Interface;

public sealed class WayOutTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly List<string> _closed = [];

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_tap_beside_a_sheet_closes_it_and_on_a_page_it_does_nothing()
    {
        var page = Put("Page", new PlayArea { new CloseButton(() => _closed.Add("Page")).At(Side.TopRight, -40, -40) });
        Tap();
        Put("Sheet", new Panel("Sheet", () => _closed.Add("Sheet")) { Size = new(800, 800) });
        Tap();
        Assert.Empty(_closed);
        _host.Run(0.5);
        Tap();
        Assert.Equal(["Sheet"], _closed);
        Assert.True(page.IsActive);
    }

    [Fact]
    public void The_window_in_front_has_the_way_out()
    {
        Put("Menu", new Panel("Menu", () => _closed.Add("Menu")));
        Assert.Equal("Menu", Press());
        var news = Put("News", new Panel("News"), new BigButton("Great", () => _closed.Add("News")));
        Assert.Equal("News", Press());
        news.Active = false;
        Put("Question", new Panel("Question"), new BigButton("Yes") { Offset = new(0, 200) }, new BigButton("No") { Offset = new(0, -200) });
        Assert.Null(WayOut.OfTopmostWindow());
        Put("Lost", new Panel("Lost", () => _closed.Add("Lost"))).GetBelow<CloseButton>()!.Spends = true;
        Assert.Null(WayOut.OfTopmostWindow());
    }

    [Fact]
    public void On_a_page_without_a_closing_button_its_arrow_leads_back()
    {
        Stage.Add(new Slot("Page") { Inset = default, Content = [new BigButton("Play"), SmallButton.Back(() => _closed.Add("Page")).At(Side.TopLeft, 40, -40)] });
        Assert.Equal("Page", Press());
        Put("Question", new Panel("Question"), new BigButton("Yes") { Offset = new(0, 200) }, new BigButton("No") { Offset = new(0, -200) });
        Assert.Null(WayOut.OfTopmostWindow());
    }

    private SceneObject Put(string name, params Element[] content) => Stage.Add(new Slot(name)
    {
        Inset = default, Content = [new Canvas { Layer = SortingLayers.Popups, OverrideSorting = true }, new Dim(), .. content],
    });

    private void Tap()
    {
        _host.Run(0.5);
        _host.PressAt(20, Display.Size.Y / 2);
    }

    private string Press()
    {
        _host.Step();
        Pointer.Click(WayOut.OfTopmostWindow()!);
        return _closed[^1];
    }
}
