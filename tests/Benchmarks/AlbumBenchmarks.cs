/*
 * Measures an album that OpenFullAlbum has filled and opened: the opening of a set, a frame of its
 * carousel, and the memory held after much paging. The setup runs once and returns the work, which
 * can then be repeated. Frames come from the delegate of DrawFrames, which draws once beforehand
 * so that the first drawing stays out of the figures.
 */
using System.Diagnostics;
using Oravine.Game.Teams.CardAlbums.Views;

namespace Oravine.Benchmarks;

/// <summary>Opening and paging through a full album.</summary>
internal static class AlbumBenchmarks
{
    [Benchmark("From the tap on an album's set to its first frame", 100)]
    private static Func<double> OpeningSet(TestGame game)
    {
        var frame = OpenFullAlbum(game);
        return () =>
        {
            var started = Stopwatch.GetTimestamp();
            game.Press("Set toys");
            game.RunUntil(() => game.Find("Sets") != null);
            frame();
            var milliseconds = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            // The time is already taken, so closing the set isn't counted; it brings back the
            // album for the next call.
            game.Dismiss("Close");
            return milliseconds;
        };
    }

    [Benchmark("A frame of the turning album carousel", 1)]
    private static Action Carousel(TestGame game)
    {
        var frame = OpenFullAlbum(game);
        game.Open("Set toys", "Page toys");
        var (carousel, frames) = ((SetsHolderScrollerView)game.Find("Carousel")!, 0);
        return () =>
        {
            // Scrolls on calls 0, 60, 120 and so on, once for each second of stage time, so the
            // frames between show the turn.
            if (frames++ % 60 == 0)
                carousel.ScrollRight();
            frame();
        };
    }

    [Benchmark("Memory after ten rounds through the album", 300, Unit = "MB", Alone = true)]
    private static Func<double> Memory(TestGame game)
    {
        var frame = OpenFullAlbum(game);
        game.Open("Set toys", "Page toys");
        return () =>
        {
            for (var turn = 0; turn < 10 * game.Album().TotalSetAmount; turn++)
            {
                game.Dismiss("Next set");
                // Each set is drawn before the next one comes, so that the memory includes what
                // drawing it needs.
                frame();
            }

            return OwnMemory.MegabytesHere();
        };
    }

    private static Action OpenFullAlbum(TestGame game)
    {
        game.Level = 30;
        game.SwitchTo("collector");
        game.Close();
        game.StartWithAlbum();
        // Cards at position 1 are left out.
        game.AddCards([.. game.AlbumData().Cards.Where(card => card.Position > 1).Select(card => card.Id)]);
        game.OpenAlbum();
        return DrawFrames();
    }

    /// <summary>Draws what stands already, whose first frame is nobody's to measure.</summary>
    public static Action DrawFrames()
    {
        var frame = DrawingBenchmarks.FrameOf(new SceneObject());
        frame();
        return frame;
    }
}
