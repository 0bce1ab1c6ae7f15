/*
 * Measures the list of friends from which a player picks who gets a card: its opening and its
 * scrolling. OpenCard fills the backend's list up to 250 friends, starts the game with an album
 * and stops at an open card, one tap away from the list. Both benchmarks then draw with the
 * delegate that it returns.
 */
using System.Diagnostics;
using System.Text.Json.Nodes;

namespace Oravine.Benchmarks;

/// <summary>Choosing one of very many friends for a gift.</summary>
internal static class FriendBenchmarks
{
    private const int Friends = 250;

    [Benchmark("From the tap to the first frame of 250 friends", 100)]
    private static Func<double> OpeningSelection(TestGame game)
    {
        var frame = OpenCard(game);
        return () =>
        {
            var started = Stopwatch.GetTimestamp();
            game.Press("Card action");
            game.RunUntil(() => game.Find("Recipients") != null);
            frame();
            return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        };
    }

    [Benchmark("A frame of the list of 250 friends while it scrolls", 1, NoGarbage = true)]
    private static Action Scrolling(TestGame game)
    {
        var frame = OpenCard(game);
        game.Open("Card action", "Choose");
        var (list, place, step) = ((ScrollArea)game.Find("Recipients")!, 1f, -0.0005f);
        return () =>
        {
            place += step;
            // Starting at 1, the list takes about 2,000 frames to reach 0, then turns back. A step
            // beyond either end flips the direction, so the next one leads inside again.
            if (place is < 0 or > 1)
                step = -step;
            list.NormalizedPosition = new(0, place);
            frame();
        };
    }

    private static Action OpenCard(TestGame game)
    {
        game.Level = 30;
        game.Bind = TestFriends.BindWithoutTeams;
        game.Backend.Edit("network-friends", document =>
        {
            // Counting starts at the friends already there, so the total comes to 250: with 3
            // present, "Friend 3" to "Friend 249" are added.
            for (var friend = document.Count; friend < Friends; friend++)
                document[$"Friend {friend}"] = new JsonObject { ["ahead"] = friend, ["pace"] = 1, ["avatar"] = friend % 12 };
        });
        game.SwitchTo("collector");
        game.Close();
        game.StartWithAlbum().SignInToFriends();
        // The same card is added twice, so that the player has one to spare.
        game.AddCards("toys_card1", "toys_card1");
        game.OpenAlbum();
        game.Open("Set toys", "Page toys");
        game.Open("Card toys_card1", "Card action");
        return AlbumBenchmarks.DrawFrames();
    }
}
