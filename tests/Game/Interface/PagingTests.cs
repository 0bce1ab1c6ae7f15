/*
 * Drives the paging widgets through a headless host and checks what ends up in view. ShowPages
 * lays out slots of 600 by 400, each with a PageItem, adds the PagerController last and steps the
 * host once, so that drags find a finished layout. A test then drags a page, runs the host long
 * enough for the pager to settle, and AssertShows reads the result from the stage.
 */
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Paging;

namespace Oravine.Game.Tests.Interface;

public sealed class PagingTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// Distance and speed count separately: 0.3 of a page in a second stays, while 0.15 of it (90
    /// units) in 0.2 seconds turns the page and in 0.6 seconds doesn't. A twentieth in 0.1 seconds
    /// is quick but too short. The last row pulls towards a page before the first, so page 0 stays.
    /// </summary>
    [Theory]
    [InlineData(-0.6, 1, 1)]
    [InlineData(-0.3, 1, 0)]
    [InlineData(-0.15, 0.2, 1)]
    [InlineData(-0.15, 0.6, 0)]
    [InlineData(-0.05, 0.1, 0)]
    [InlineData(0.6, 1, 0)]
    public void A_page_changes_when_it_is_pulled_far_or_quickly(double pages, double seconds, int expected)
    {
        ShowPages(3);
        _host.Drag("Page 0", new((float)pages * 600, 0), seconds);
        _host.Run(0.6);
        AssertShows(expected);
    }

    [Fact]
    public void The_pages_follow_the_finger_and_end_with_the_last_one()
    {
        ShowPages(2);
        var page = (Element)_host.Find("Page 0")!;
        var middle = page.WorldRect.Center;
        var pulled = float.NaN;
        // Keeps the furthest pull to the left during the drag. The NaN start has to be swapped for
        // 0, because MathF.Min would return NaN for ever.
        page.Parent!.Add(new Watch(() => pulled = MathF.Min(pulled is float.NaN ? 0 : pulled, page.Offset.X)));
        _host.Drag("Page 0", new(-300, 0), 0.2);
        Assert.InRange(pulled, -300, -260);
        _host.Run(0.6);
        AssertShows(1);

        // There is no page after this one, so it has to spring back to the exact middle.
        _host.Drag("Page 1", new(-400, 0));
        _host.Run(0.6);
        AssertShows(1);
        Assert.Equal(middle, ((Element)_host.Find("Page 1")!).WorldRect.Center);
    }

    [Fact]
    public void Dots_light_up_between_the_pages_in_view_and_are_hidden_for_a_single_one()
    {
        var dots = new Row(10, "Dots");
        var list = new RecyclingList(() => new Slot(), (_, _) => { }, Axis.Horizontal) { Size = new(300, 100), RowLength = 300, Spacing = 0 };
        list.Add(new PaginationDotsView(dots));
        list.Show(5);
        Stage.Add(new Slot { Content = [list, dots] });
        _host.Step();

        // Five pages have four gaps, so 0.375 * 4 = 1.5: halfway between the second and third
        // page, whose dots share the light.
        list.NormalizedPosition = new(0.375f, 0);
        Assert.Equal([0, 0.5f, 0.5f, 0, 0], dots.GetAllBelow<PaginationDotView>().Select(dot => MathF.Round(dot.Value, 3)));
        list.Show(1);
        Assert.False(dots.Active);
        list.Show(2);
        _host.Step();
        Assert.Equal([1, 0], dots.GetAllBelow<PaginationDotView>().Select(dot => dot.Value));
    }

    private void ShowPages(int count)
    {
        var items = new List<PageItem>();
        var pager = new Slot("Pager") { Size = new(600, 400) };
        for (var i = 0; i < count; i++)
        {
            items.Add(new());
            pager.Add(new Slot($"Page {i}") { Size = new(600, 400), Content = [items[i]] });
        }

        pager.Add(new PagerController(items));
        Stage.Add(pager);
        _host.Step();
    }

    /// <summary>
    /// Comparing with a list of one name also proves that the other pages have an alpha of 0.
    /// </summary>
    private void AssertShows(int index) =>
        Assert.Equal([$"Page {index}"], Stage.FindAll<PageItem>().Where(item => item.Page.Alpha > 0).Select(item => item.Owner.Name));

    private sealed class Watch(Action look) : Component, IUpdate
    {
        public void Update() => look();
    }
}
