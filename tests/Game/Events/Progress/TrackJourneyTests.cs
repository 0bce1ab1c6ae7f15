using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.LiveOps.Progress;

namespace Oravine.Game.Tests.Events.Progress;

/// <summary>The shipped tracks from their first day to their end, against the real backend.</summary>
public sealed class TrackJourneyTests
{
    [Theory, InlineData(0), InlineData(1), InlineData(40)]
    public void A_trail_is_walked_claimed_stop_by_stop_and_pays_the_rest_at_its_end(int framesBeforeKill)
    {
        using var game = new TestGame().WithTracks(DayOfWeek.Monday).Start();
        game.CloseTrack("Trail");
        var (id, coins) = (game.Track()!.Id, PlayerData.Coin);
        Assert.Equal(1, game.CountSent("activate", id));

        game.WinLevel();
        game.GoHome();
        game.RunUntil(() => game.IsVisible("Waiting rewards"));
        game.ReportWins(2);
        game.PressTrackBadge();
        game.WaitForTrack("Trail");
        Assert.Equal((3, 3), (game.TrackState().MissionIndex, game.TrackState().CurrentAmount));
        var won = PlayerData.Coin;
        game.PressWhenReady("Claim");
        for (var frame = 0; frame < framesBeforeKill; frame++)
            game.Step();
        game.Kill();
        game.Start();

        game.Skip(TimeSpan.FromDays(3));
        game.PressWhenReady("Claim all");
        game.PressWhenReady("CLAIM");
        game.RunUntil(() => game.Track() == null);
        game.Run(4);
        Assert.Equal(won + 30, PlayerData.Coin);
        Assert.Equal(1, game.CountSent("endEvent", id));
        Assert.False(game.IsVisible($"Badge {id}") || Preferences.Current.Has(id));
        Assert.Empty(game.Backend.Server.Office.HeldRewardIds(game.Backend.Server.Office.Players[0]));
    }
}
