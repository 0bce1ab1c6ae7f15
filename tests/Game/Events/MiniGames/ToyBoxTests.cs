using Oravine.Game.Events.MiniGames.Picking.Views;

namespace Oravine.Game.Tests.Events.MiniGames;

public sealed class ToyBoxTests
{
    [Theory]
    [InlineData("2x2 1x2 1x1 1x1", 400, "0 0, 160 0, -160 55, -160 -55", 0.87)]
    [InlineData("1x2 1x1", 400, "0 0, 110 0", 1)]
    [InlineData("1x1 1x1", 400, "-55 0, 55 0", 1)]
    [InlineData("1x1", 200, "0 0", 1)]
    public void The_largest_stands_in_the_middle_and_the_box_shrinks_until_all_fit(string sizes, int width, string places, double scale)
    {
        var container = new Slot();
        var items = sizes.Split(' ').Select((size, index) =>
        {
            var (across, up) = (size[0] - '0', size[2] - '0');
            var holder = new Slot { Size = new Vector2(across, up) * 100 };
            var item = new PickingGameCollectionItemComponent { BoardItemHolder = holder };
            holder.Add(item);
            item.Initialize(new(index, 0, "toy"), new("toy", across, up), isRevealed: false);
            return item;
        }).ToList();
        new PickingGameCollectionBoxOrderingItems(items, container, Color.White, 2, 300, width, 100, 10).OrderItems();

        Assert.Equal(places, string.Join(", ", items.Select(item => $"{((Element)item.Owner.Parent!).Offset.X} {((Element)item.Owner).Offset.Y}")));
        Assert.Equal(scale, Math.Round(container.Scale.X, 2));

        // Whatever lies beside the largest, the whole has as much room on its left as on its right.
        var (left, right) = (items.Min(item => ((Element)item.Owner).WorldRect.Left), items.Max(item => ((Element)item.Owner).WorldRect.Right));
        Assert.Equal(0, left + right, 0.01f);
    }
}
