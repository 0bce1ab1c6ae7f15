/*
 * Checks when the invitation to the community group appears: at the start of a session, on a
 * return to the lobby, or not at all. Configure puts fixed limits in place of the loaded
 * configuration and has to be called before the game starts. The tests then compare the pop-up,
 * its reports and the counters in the shared CommunityData instance.
 */
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Profile.Community;

namespace Oravine.Game.Tests.Home;

public sealed class CommunityTests : IDisposable
{
    private const string Link = "https://example.com/groups/123abc456";

    /// <summary>
    /// Level 31 means a progress of 30, the lowest at which the invitation is considered; the last
    /// test also steps just below it.
    /// </summary>
    private readonly TestGame _game = new() { Level = 31 };

    private static CommunityDataModel Stored => CommunityData.Instance.model;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_shipped_game_has_no_group_and_invites_nobody()
    {
        _game.Start().Run(2);
        Assert.Equal((false, 0), (_game.Screens.IsScreenActive(FBCommunityPopUp.Name), Stored.numberOfTimeCommunityPopupAppearAtSessionStart));
    }

    [Fact]
    public void A_player_who_joins_gets_the_group_and_is_not_asked_again()
    {
        // With two showings allowed and no cooldown, only the joining can be what keeps the pop-up
        // away after the restart.
        Configure(atStart: 2, atReturn: 1, cooldown: 0);
        _game.Start().PressWhenReady("COMMUNITY_JOIN");
        Assert.Equal(Link, $"{_game.OpenedLinks.Single()}");
        _game.PressWhenReady("Close");
        _game.SendReports();
        Assert.Equal(
            ["community_popup_displayed SessionStart 1", "community_popup_button_clicked SessionStart 1", "community_popup_closed SessionStart 1"],
            _game.Events("community_popup").Select(report => $"{report.Name} {report["source"]} {report["count"]}"));

        _game.Restart();
        _game.Run(2);
        Assert.False(_game.Screens.IsScreenActive(FBCommunityPopUp.Name));
    }

    [Fact]
    public void When_the_starts_are_used_up_the_invitation_comes_on_a_return_to_the_lobby()
    {
        // No showing is allowed at the start, which leaves the return to the lobby. Being shown
        // there sets the cooldown to the configured 3.
        Configure(atStart: 0, atReturn: 1, cooldown: 3);
        _game.Start().EnterLevel();
        _game.GoHome();
        _game.WaitForScreen(FBCommunityPopUp.Name);
        _game.Press("Close");
        _game.RunUntil(() => _game.CanPress("Profile"));
        Assert.Equal((1, 3), (Stored.numberOfTimeCommunityPopupAppearAtLobbyReturn, Stored.popupShownCooldown));
    }

    [Fact]
    public void The_cooldown_counts_sessions_and_follows_a_shorter_configuration()
    {
        Configure(atStart: 1, atReturn: 0, cooldown: 3);
        // Stores a cooldown longer than the configuration allows. The start cuts 10 down to 3 and
        // counts the session, which leaves 2.
        _game.Prepare = () =>
        {
            Stored.popupShownCooldown = 10;
            CommunityData.SaveData();
        };
        _game.Start().Run(2);
        Assert.Equal(2, Stored.popupShownCooldown);

        var community = _game.Get<ICommunityService>();
        // Below a progress of 30 the question leaves the cooldown at 2. From 30 on each call
        // counts as a session: 2 becomes 1, 1 becomes 0, and the third call says yes.
        PlayerData.Progress = 29;
        Assert.Equal((false, 2), (community.ShouldShowAtSessionStart(), Stored.popupShownCooldown));
        PlayerData.Progress = 30;
        Assert.Equal([false, false, true], Enumerable.Range(0, 3).Select(_ => community.ShouldShowAtSessionStart()));
    }

    private void Configure(int atStart, int atReturn, int cooldown) => _game.Bind = bind => bind.Instance<ISaveLoadData<CommunityConfigDataModel>>(
        new FixedConfig(new() { communitylink = Link, showAtSessionStartCount = atStart, showAtLobbyReturnCount = atReturn, popupShownCooldown = cooldown }));

    private sealed class FixedConfig(CommunityConfigDataModel config) : ISaveLoadData<CommunityConfigDataModel>
    {
        public CommunityConfigDataModel Load() => config;

        /// <summary>
        /// Throws, so that an attempt to write the configuration shows up in the test.
        /// </summary>
        public void Save(CommunityConfigDataModel model) => throw new NotSupportedException();
    }
}
