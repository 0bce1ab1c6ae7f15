/*
 * Checks how canvases are ordered within and above screens, and how a view is fitted to the safe
 * area of the display. The tests build small trees of slots on a headless host, call the sorting
 * or fitting code and read the resulting orders, layers or anchors.
 */
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Screens.Sorting;

namespace Oravine.Game.Tests.Interface.Screens;

public sealed class SortingTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void What_is_sorted_by_itself_moves_with_its_screen()
    {
        var (group, sparks, badge, hidden) = (new SortOrderGroup(), new Canvas(), new Canvas(), new Canvas());
        Stage.Add(new Slot("Screen")
        {
            Content =
            [
                new Canvas { Layer = SortingLayers.Popups }, group, new Slot { Content = [sparks, new SortOrderElement(1)] },
                new Slot { Content = [badge, new SortOrderCanvasElement(5)] }, new Slot { Active = false, Content = [hidden, new SortOrderCanvasElement(-2)] },
            ],
        });

        group.Initialize(160);
        // Each element adds its own offset to the order of the group: 160 + 1, 160 + 5 and 160 -
        // 2. The inactive slot is included.
        Assert.Equal([161, 165, 158], Orders());
        Assert.Equal((SortingLayers.Screens, SortingLayers.Popups, true), (sparks.Layer, badge.Layer, badge.OverrideSorting));

        group.UpdateAllSortOrderElements(200);
        group.ReturnToDefault();
        // The update gave 201, 205 and 198. The return puts the two active canvases back to 160
        // without their offsets, while the inactive one keeps 198.
        Assert.Equal([160, 160, 198], Orders());

        int[] Orders() => [sparks.Order, badge.Order, hidden.Order];
    }

    [Fact]
    public void A_canvas_can_stand_above_all_pop_ups()
    {
        var canvas = new Canvas();
        Stage.Add(new Slot { Content = [canvas, new PopupSortLayer()] });
        _host.Step();
        Assert.Equal((true, SortingLayers.Popups, 10001), (canvas.OverrideSorting, canvas.Layer, canvas.Order));
    }

    [Theory]
    [InlineData(0, 0.95f)]
    [InlineData(0.5f, 0.975f)]
    [InlineData(1, 1)]
    public void A_screen_keeps_clear_of_the_notch_as_far_as_it_wants(float topOffsetFactor, float top)
    {
        var fitted = new Slot { Content = [new SafeAreaView(topOffsetFactor)] };
        var (width, height) = (Display.PixelWidth, Display.PixelHeight);
        // The area ends at 0.02 + 0.93 = 0.95 of the height. The factor gives back that share of
        // the missing 0.05, so 0.5 leads to 0.975. The gap of 0.02 at the bottom is ignored and
        // the lower anchor stays at 0.
        fitted.Get<SafeAreaView>()!.UpdateSafeArea(new(0.1f * width, 0.02f * height, 0.8f * width, 0.93f * height));
        Assert.Equal((0.1f, 0, 0.9f, top), (fitted.AnchorMin.X, fitted.AnchorMin.Y, MathF.Round(fitted.AnchorMax.X, 4), MathF.Round(fitted.AnchorMax.Y, 4)));
    }
}
