using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.Tournaments;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Profile.Statistics;

namespace Oravine.Game.Tests.Home;

public sealed class ProfileScreenTests : IDisposable
{
    private static readonly Dictionary<string, Dictionary<string, int>> Stats = new() { ["general"] = new() { ["helpsMade"] = 7 } };

    private readonly TestGame _game = new TestGame { Level = 12 }.Start();

    private IProfilePresenter Presenter => _game.Get<IProfilePresenter>();

    private ProfileHeaderData Tess => _game.Get<IProfileHeaderDataProvider>().FromOtherPlayer("Tess", null, 3, 0, null, null);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Statistics_load_fail_or_come_late_and_count_only_for_their_own_opening()
    {
        _game.Finish(Presenter.Open(Tess, stats: null));
        var first = Presenter.OpenVersion;
        Assert.True(_game.Finish(Presenter.Open(Tess with { Name = "Other" }, stats: null)));
        Assert.Equal((first, "Tess", true), (Presenter.OpenVersion, _game.Text("PlayerName"), IsLoading()));
        Presenter.ShowStatsError(first);
        Assert.Equal(("Couldn't load stats", false), (_game.Text("Message"), IsLoading()));

        Presenter.Close();
        _game.RunUntil(() => !Presenter.IsOpen);
        _game.Finish(Presenter.Open(Tess, stats: null));
        Presenter.ShowStats(first, Stats);
        Presenter.SetTrophies(first, "5");
        _game.Run(0.5);
        Assert.Equal((true, false), (IsLoading(), _game.IsVisible("Trophies")));

        Presenter.ShowStats(Presenter.OpenVersion, Stats);
        Presenter.SetTrophies(Presenter.OpenVersion, "9");
        Presenter.SetTrophies(Presenter.OpenVersion, null);
        Assert.Equal((false, "7", true), (IsLoading(), _game.Text("helpsMade"), _game.IsVisible("Trophies")));

        bool IsLoading()
        {
            _game.Run(0.5);
            return _game.IsVisible("Loading statistics");
        }
    }

    [Theory]
    [InlineData(11, "Level 12")]
    [InlineData(120, "Level 121")]
    public void A_profile_names_the_next_level_also_beyond_the_last(int won, string text) =>
        Assert.Equal(text, _game.Get<IProfileHeaderDataProvider>().FromOtherPlayer("Tess", null, 3, 0, won, null).LevelText);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_picture_that_never_comes_holds_the_profile_for_two_seconds(bool isClosedMeanwhile)
    {
        const string address = "https://example.com/face.png";
        _game.Internet.Answer(address, "");
        _game.Internet.Delay = 600;
        var opening = Presenter.Open(Tess with { Avatar = new RemoteRawTextureAsset(address) }, Stats);
        _game.Run(1.8);
        Assert.Equal((true, false, false), (Presenter.IsOpen, opening.IsCompleted, _game.IsVisible("PlayerName")));
        if (isClosedMeanwhile)
            Presenter.Close();
        _game.Run(0.6);
        Assert.Equal((true, !isClosedMeanwhile), (opening.IsCompleted, _game.IsVisible("PlayerName")));
        Assert.Equal(!isClosedMeanwhile, _game.Finish(opening));
        Assert.Equal([isClosedMeanwhile ? "closed other " : "impression other "], Reported());
    }

    [Fact]
    public void A_row_of_the_league_with_a_premium_frame_shows_gold_and_trophies_and_nothing_else()
    {
        SignalBus.Get<TournamentLeaderboardEntryClickedSignal>().Invoke(new("x", " ", isPlayer: false, 12345, iconId: 1, frameIndex: 2, IsEgt: true));
        _game.Run(1);
        Assert.Equal(("Player", "12,345"), (_game.Text("PlayerName"), _game.Text("Trophies")));
        Assert.NotNull(((Label)_game.Find("PlayerName")!).Style.Material?.Gradient);
        Assert.DoesNotContain(["Level", "Team", "EDIT_PROFILE"], _game.IsVisible);
    }

    [Fact]
    public void The_own_profile_and_new_figures_are_reported()
    {
        _game.Get<IProfileDisplayService>().OpenProfilePopup(_game.Get<IUserInfo>().UserIdHash);
        _game.PressWhenReady("EDIT_PROFILE");
        _game.Run(1);
        _game.Get<IUserStatsStore>().Report("general", "helpsMade", 3);
        Assert.Equal(["impression own ", "clicked own edit_profile", "closed own "], Reported());
        Assert.Equal("helpsMade 3", _game.Events("user_stats_update").Select(report => $"{report["name"]} {report["source"]}").Single());
    }

    private List<string> Reported()
    {
        _game.SendReports();
        return
        [
            .. from report in _game.Events("feature_popup_")
               where (string?)report["type"] == "profile"
               select $"{report.Name["feature_popup_".Length..]} {report["content"]} {report["button_type"]}",
        ];
    }
}
