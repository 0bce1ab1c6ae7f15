using Oravine.Backend.LiveOps;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.Tournaments;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Tests.Valley;

/// <summary>An event ends while the player stands on its own page, with everything else that ships around it.</summary>
public sealed class EndTests(ITestOutputHelper output)
{
    private const int Level = 45;
    private const int MostWins = 4;

    // These say it in a pop-up of their own.
    private static readonly string[] Tellers = ["Pass end", "Pass rewards", "Album end", "Album start", "Tournament result", "Expedition ended"];

    private readonly Ledger _ledger = new();

    [Theory]
    [InlineData("garden-dig-1", "Garden Dig icon", false)]
    [InlineData("acorn-drop", "Acorn Drop icon", false)]
    [InlineData("merge-orchard", "Orchard icon", false)]
    [InlineData("merge-workshop", "Toy Workshop icon", false)]
    [InlineData("merge-picnic", "Picnic icon", false)]
    [InlineData("berry-trail", "Badge berry-trail", true)]
    [InlineData("balloon-ride", "Badge balloon-ride", true)]
    [InlineData("season-pass", "Badge season-pass", true)]
    [InlineData("pond", "Promotion icon", true)]
    [InlineData("contest-cup", "Badge contest-cup", false)]
    [InlineData("contest-race", "Badge contest-race", false)]
    [InlineData("contest-rush", "Badge contest-rush", false)]
    [InlineData("contest-ducklings", "Badge contest-ducklings", false)]
    [InlineData("album", "TAB_ALBUM", false)]
    public void Whoever_stands_on_its_page_is_paid_and_led_home(string name, string way, bool owes, bool isSaid = true)
    {
        using var game = new TestGame
        {
            Level = Level, Date = AwayTests.LastDayOf(name).AddHours(18), PaintsPictures = false,
            Bind = bind => bind.Instance<IEarnedEventDecorator>(_ledger), Prepare = () => PlayerData.Coin = 1000,
        }.AsShipped();
        (game.HasLessons, game.HasDailyReward, game.AsksForTerms) = (false, false, false);
        game.Backend.Edit("calendar", ValleyDays.SkipLessons);
        var player = new ValleyPlayer(game);
        game.Play(() =>
        {
            game.Start();
            player.Rest();
            game.Get<IPlayerCredentialsService>().UpdateCredentials("Ada", 1);
            foreach (var contest in game.Get<ILiveOpsService>().GetActiveEvents<TournamentLiveOp>().ToList())
                SignalBus.Get<TournamentPopupSentEnroll>().Invoke(contest.Id, "test");
            game.Run(2);
            game.ReportWins(3);
            player.Rest();
            game.Date = game.Date.Date.AddHours(23.95);
            player.Rest();

            var ended = Listed(game).First(listed => listed.Entry.Name == name);
            game.PressWhenReady(HeadlessHost.Pressable().First(target => target.Name.StartsWith(way, StringComparison.Ordinal)).Name);
            game.Run(4);
            output.WriteLine($"On the page: {string.Join(", ", Popups(game))}");
            game.Date = ended.Run.End.UtcDateTime.AddSeconds(5);
            var isTold = false;
            player.EachFrame = () => isTold |= UIContainer.Instance!.WarningNotificationManager.IsShown || Popups(game).Any(Tellers.Contains);
            player.Pass(4);
            output.WriteLine($"Afterwards: {string.Join(", ", Popups(game))}, told {isTold}");
            player.Rest();
            for (var wins = 0; wins < MostWins && (isSaid && !isTold || Listed(game).Exists(listed => listed.Id == ended.Id)); wins++)
            {
                player.Play();
                player.Rest();
            }

            output.WriteLine(string.Join("; ", player.TakeGreetings().Select(one => string.Join(", ", one))));
            Assert.True(isTold || !isSaid, "Nothing was said");
            Assert.DoesNotContain(Listed(game).Select(listed => listed.Id), id => id == ended.Id);
            Assert.True(!owes || _ledger.Gains.Exists(gain => gain.EventId == ended.Id || gain.RewardId.StartsWith(ended.Id, StringComparison.Ordinal)), "Nothing was paid");
        });
    }

    private static List<PlayerEvent> Listed(TestGame game) => game.Backend.Server.Office.With((PlayerEvents events) => events.Listed(game.Backend.Server.Office.Players[0]));

    private static IEnumerable<string> Popups(TestGame game) => game.Get<IPopupService>().PopupsContainer?.Children.Where(popup => popup.IsActive).Select(popup => popup.Name) ?? [];
}
