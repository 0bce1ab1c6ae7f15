/*
 * Wins four levels, restarts the game with its clock a year ahead and then a day ahead, and checks
 * what is left. `Listed` reads the player's events from the backend before and after, matched by
 * id, while the bought pass and the card are read from the game's own data.
 */
using Oravine.Backend.LiveOps;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Teams.CardAlbums;

namespace Oravine.Game.Tests.Valley;

/// <summary>The backend goes by the clock of the player's own machine, which is wrong at times.</summary>
public sealed class WrongClockTests
{
    [Fact]
    public void A_start_with_the_clock_a_year_ahead_takes_no_event_away_nor_what_was_won_in_it()
    {
        using var game = new TestGame { Level = 40, PaintsPictures = false }.AsShipped();
        (game.HasLessons, game.HasDailyReward, game.AsksForTerms) = (false, false, false);
        game.Play(() =>
        {
            game.Date = new(2027, 3, 3, 12, 0, 0);
            game.Start().ReportWins(4);
            var before = Listed(game);
            var (pass, album) = (before.Single(listed => listed.Entry.Type == "pass"), before.Single(listed => listed.Entry.Type == "seasonal_album"));
            game.Get<QiroPassBalanceData>().Change(pass.Id, model => model.Purchased = true);
            game.Get<AlbumSeasonsDataModel>().AddCard(album.Id, "duck");
            game.Run(1);

            // Fixed before the loop moves the date. The array is built once too, so the starts
            // fall on 3 March 2028 and then 4 March 2027.
            var tomorrow = game.Date.AddDays(1);
            foreach (var date in new[] { game.Date.AddYears(1), tomorrow })
            {
                game.Close();
                game.Date = date;
                game.Start().Run(5);
            }

            var after = Listed(game);
            // An event that is over by tomorrow may rightly be gone, so only those ending later
            // must remain.
            Assert.Empty(before.Where(listed => listed.Run.End > tomorrow).Select(listed => listed.Id).Except(after.Select(listed => listed.Id)));
            // Nothing from the year ahead may stay once the clock is back.
            Assert.DoesNotContain(after, listed => listed.Run.Start > tomorrow);
            Assert.Equal(4, (int)after.Single(listed => listed.Id == pass.Id).Own["points"]!);
            Assert.True(game.Get<QiroPassBalanceData>().GetOrCreate(pass.Id).Purchased);
            Assert.Equal(1, game.Get<AlbumSeasonsDataModel>().GetCardAmount(album.Id, "duck"));
        });
    }

    private static List<PlayerEvent> Listed(TestGame game) => game.Backend.Server.Office.With((PlayerEvents events) => events.Listed(game.Backend.Server.Office.Players[0]));
}
