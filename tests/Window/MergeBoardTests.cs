using System.Diagnostics;
using Oravine.Game.Events.Merge.Model;
using Oravine.Harness.Merge;

namespace Oravine.Window.Tests;

/// <summary>The way from a real mouse to an item of a merge board.</summary>
public sealed class MergeBoardTests
{
    [Fact]
    public void Two_items_merge_when_the_mouse_drags_one_onto_the_other()
    {
        using var desktop = new Desktop();
        using var window = new Engine.Native.Window("Merge");
        Stage.Open(new Clock(followsMachine: true));
        using (var board = new MergeBoardScreen(MergeBoardDocument.Load("garden"), new SilentLogger()))
        {
            window.ShowFrame(Stage.Step);
            window.ShowFrame(Stage.Step);

            var place = desktop.FindWindow("Merge");
            var (from, to) = (PointOf(new(2, 3)), PointOf(new(3, 2)));
            using var drag = Process.Start("xdotool",
                ["mousemove", $"{from.X}", $"{from.Y}", "sleep", "0.2", "mousedown", "1", "sleep", "0.3", "mousemove", $"{(from.X + to.X) / 2}", $"{(from.Y + to.Y) / 2}",
                    "sleep", "0.3", "mousemove", $"{to.X}", $"{to.Y}", "sleep", "0.3", "mouseup", "1"]);
            MergeGameEntity? ItemThere() => board.Host.Controller.Query.GetItemEntityByPosition(new(3, 2));
            for (var watch = Stopwatch.StartNew(); ItemThere()?.itemId.Id != "orchard-2" && watch.Elapsed.TotalSeconds < 10;)
                window.ShowFrame(Stage.Step);

            Assert.Equal("orchard-2", ItemThere()?.itemId.Id);
            Assert.Null(board.Host.Controller.Query.GetItemEntityByPosition(new(2, 3)));

            (int X, int Y) PointOf(BoardElementPosition cell)
            {
                var point = board.PointOf(cell) / Display.Size;
                return (place.X + (int)(point.X * place.Width), place.Y + (int)((1 - point.Y) * place.Height));
            }
        }

        Stage.Close();
    }
}
