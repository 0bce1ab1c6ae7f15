/*
 * Opens the league's pop-ups in a running game, presses their buttons and checks two things: how
 * often the callback Complete ran, counted in _completed, and which screen is on top afterwards.
 * The runs between the presses let animations and closing pass, so their lengths are part of what
 * is tested. Two views that belong to other screens are tried out apart from them, on the stage or
 * as a bare object.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.League;
using Oravine.Game.Events.League.Lobby;
using Oravine.Game.Events.League.Popups;
using Oravine.Game.Events.League.Winning;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Tests.Events;

/// <summary>The league's pop-ups and the parts that it lends to other screens, each by its own buttons.</summary>
public sealed class LeaguePopupTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 30 }.Start();
    private int _completed;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(QiroMasterRoomsNotCompletedPopupType.Default, "CONTINUE")]
    [InlineData(QiroMasterRoomsNotCompletedPopupType.Join, "LEAGUE_JOIN")]
    [InlineData(QiroMasterRoomsNotCompletedPopupType.Claim, "LEAGUE_CLAIM")]
    public void Each_face_of_the_offer_closes_first_and_then_goes_on(QiroMasterRoomsNotCompletedPopupType type, string button)
    {
        var league = _game.Get<QiroMasterService>().QiroMasterViews;
        // The face is chosen by the method that displays it; all of them take the same callback.
        Action<Action?> show = type switch
        {
            QiroMasterRoomsNotCompletedPopupType.Join => league.DisplayEnterQiroMasterPopup,
            QiroMasterRoomsNotCompletedPopupType.Claim => league.DisplayClaimQiroMasterPopup,
            _ => league.DisplayAllLevelsCompletedPopup,
        };
        show(Complete);
        _game.PressWhenReady(button);
        _game.Run(1);
        // One single callback, and the lobby on top: the pop-up is gone by the time the flow goes
        // on.
        Assert.Equal((1, MenuManager.LobbyScreen), (_completed, _game.TopScreen));
    }

    [Fact]
    public void The_gate_lets_in_only_by_its_button_and_goes_after_its_animation()
    {
        Open(QiroMasterEnterPopup.Name, new(Complete));
        _game.Run(3);
        _game.Press("LEAGUE_ENTER");
        // The button calls back at once, but the gate stays open until its animation has been
        // started by signal.
        Assert.Equal((1, QiroMasterEnterPopup.Name), (_completed, _game.TopScreen));
        SignalBus.Get<QiroMasterEnterAnimationStartSignal>().Invoke();
        // The gate is still there after 6.5 and gone after 7.5, so it closes within that last
        // stretch. The count stays 1, as closing doesn't call back again.
        _game.Run(6.5);
        Assert.Equal(QiroMasterEnterPopup.Name, _game.TopScreen);
        _game.Run(1);
        Assert.Equal((1, MenuManager.LobbyScreen), (_completed, _game.TopScreen));

        Open(QiroMasterEnterPopup.Name, new(Complete));
        _game.PressWhenReady("Close");
        // Closing the gate without entering leaves the count where it was.
        Assert.Equal(1, _completed);
    }

    [Fact]
    public void The_introduction_names_the_level_and_leads_into_the_next_one()
    {
        // 121 is the level the message has to name.
        Open(QiroMasterIntroductionPopup.Name, new QiroMasterIntroductionScreenArguments(default, 0, 121, Complete));
        _game.Run(1);
        Assert.Contains("121", _game.Text("Message"));
        _game.PressWhenReady("PLAY");
        _game.Run(1);
        Assert.Equal(1, _completed);
        // The lobby isn't asked for here, because the button leads on to another screen.
        Assert.NotEqual(QiroMasterIntroductionPopup.Name, _game.TopScreen);
    }

    [Fact]
    public void The_leagues_list_bears_to_be_empty_and_tells_the_result()
    {
        // No league has been filled in yet, so the timer shows a dash instead of a time. The task
        // stays with the pop-up and is done, with true, once that is closed.
        var closed = QiroMasterLeagueGameAction.DisplayPopupAsync();
        _game.Run(1);
        Assert.Equal("-", _game.Text("League timer"));
        _game.Press("About the league");
        _game.PressWhenReady("CONTINUE");
        _game.PressWhenReady("Close");
        _game.Run(1);
        Assert.True(closed is { IsCompletedSuccessfully: true, Result: true });

        // With no seconds left the league is over, so the same pop-up now shows the result with
        // its medal.
        _game.FillLeague(secondsLeft: 0);
        Open(QiroMasterLeagueLeaderboardPopup.Name, null);
        _game.Run(1);
        Assert.Equal("league/medal-2", ((Picture)_game.Find("Result/Medal")!).Art);
        _game.Press("Player");
        // A press on a player must not open anything above the list.
        Assert.Equal(QiroMasterLeagueLeaderboardPopup.Name, _game.TopScreen);
    }

    [Fact]
    public void The_leagues_win_screen_counts_multiplied_coins_and_leads_home()
    {
        _game.EnterLevel();
        // 40 coins at a multiplier of 2 make the +80 below. The arguments ask for the next level,
        // yet the Home button has to lead to the lobby.
        Open(QiroMasterWinScreen.Name, new WinScreenArguments(new(40, 2), new(0), 2, true, null, null) { WinScreenAction = WinScreenAction.GoToNextLevel });
        _game.PressWhenReady("Home");
        Assert.Equal("+80", _game.Text("Won coins"));
        _game.Run(4);
        Assert.Equal(MenuManager.LobbyScreen, _game.TopScreen);
    }

    [Fact]
    public void The_lobbys_button_reports_a_press_and_the_crown_leaps_once()
    {
        var crown = new QiroMasterLobbyCrownAnimationView();
        var parts = new Slot("League in the lobby") { Content = [crown, new QiroMasterLobbyButtonView()] };
        // These views are not opened as screens, so their services are injected by hand, before
        // the stage starts running them.
        _game.Services.InjectTree(parts);
        Stage.Add(parts);
        var steps = new List<EnterQiroMastersFlowStep>();
        using var listening = new Subscriptions().On(SignalBus.Get<EnterQiroMasterFlowSignal>(), steps.Add);
        _game.Run(0.1);
        _game.Press("Join league");
        Assert.Equal([EnterQiroMastersFlowStep.LobbyButtonClicked], steps);

        crown.Play(Complete);
        _game.Run(1.5);
        // Halfway through its leap the crown is visible and nothing has been called. After 2.5 in
        // all it is hidden and the callback has run once.
        Assert.True(_game.IsVisible("Crown") && _completed == 0);
        _game.Run(1);
        Assert.True(!_game.IsVisible("Crown") && _completed == 1);
    }

    /// <summary>
    /// A count of 0 shows the view with no crown in it. 4 and -1 are outside what it can show, so
    /// the whole view is switched off rather than showing a wrong number.
    /// </summary>
    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(2, 2, true)]
    [InlineData(4, 0, false)]
    [InlineData(-1, 0, false)]
    public void Only_as_many_crowns_show_as_there_are(int count, int shown, bool isShown)
    {
        var crowns = new QiroMasterCrownMultiplierContentView("Crowns");
        crowns.Activate(count);
        // The crowns are counted only while the view is shown, since their own state means nothing
        // when the view around them is off.
        Assert.Equal((isShown, shown), (crowns.Active, isShown ? crowns.Children.Count(crown => crown.Active) : 0));
    }

    private void Complete() => _completed++;

    private void Open(string screen, ScreenArguments? arguments) => _game.Screens.OpenScreen(screen, arguments);
}
