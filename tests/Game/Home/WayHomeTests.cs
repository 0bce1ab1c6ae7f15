using System.Globalization;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Tests.Home;

/// <summary>How long the lobby keeps a player who has won and wants to go on, with everything that ships.</summary>
public sealed class WayHomeTests(ITestOutputHelper output)
{
    private const int Wins = 10;
    private const double Limit = 2;

    // Acorns have a flight of their own, with its pauses.
    private const double LimitWithAcorns = 2.9;

    private static readonly string[] WaysHome = ["/CONTINUE", "/home", "/Home"];

    private readonly Dictionary<string, double> _spent = [];

    /// <summary>From the press that leaves the win to the free play button, on all returns on which nothing opens.</summary>
    /// <param name="day">Of January. On the 9th a contest runs, on the 12th an expedition.</param>
    [Theory, InlineData(10, 7, Limit), InlineData(30, 7, Limit), InlineData(60, 7, Limit), InlineData(60, 9, Limit), InlineData(60, 12, LimitWithAcorns)]
    public void The_play_button_is_free_soon_after_a_win(int level, int day, double limit)
    {
        using var game = new TestGame { Level = level, Date = new(2026, 1, day, 9, 0, 0), PaintsPictures = false }.AsShipped();
        game.HasLessons = game.AsksForTerms = game.HasDailyReward = false;
        game.Toggles["daily_puzzle_ftue"] = game.Toggles["albums_ftue"] = game.Toggles["vi_game_ftue"] = false;
        game.Play(() =>
        {
            game.Start();
            var player = new ValleyPlayer(game) { IsHasty = true };
            player.Settle(endsInLevel: true);
            List<double> waits = [];
            var (press, isOnWay, pressedAt, lastFrame) = (player.Presses, false, 0.0, 0.0);
            player.EachFrame = Measure;
            for (var win = 0; win < Wins; win++)
                player.Play();
            Assert.NotEmpty(waits);
            Assert.InRange(waits.Max(), 0, limit);

            void Measure()
            {
                if (press != player.Presses)
                {
                    (press, isOnWay, pressedAt) = (player.Presses, WaysHome.Any(player.LastPress.EndsWith), lastFrame);
                    _spent.Clear();
                }

                lastFrame = Stage.Clock.Time;
                player.Frame = isOnWay ? HeadlessHost.FrameSeconds : ValleyPlayer.UsualFrame;
                if (!isOnWay)
                    return;
                var action = game.Get<IActionSequencerService>().RunningActionName ?? "the way";
                _spent[action] = _spent.GetValueOrDefault(action) + player.Frame;
                if (!game.CanPress("Play"))
                    return;
                isOnWay = false;
                waits.Add(lastFrame - pressedAt);
                output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{waits[^1]:0.00} s: {string.Join(", ", _spent.Select(one => $"{one.Key} {one.Value:0.00}"))}"));
            }
        });
    }
}
