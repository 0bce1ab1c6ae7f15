/*
 * Fills a pop-up with a play button and a message that depends on whether the golden tile is still
 * locked, and reports its showing and its closing. Build makes the button and the label and hands
 * both to the pop-up, whose Activate sets them up at each opening. The play button is activated
 * there and deactivated in OnClosing, so the two calls have to stay paired. The reports share one
 * theme and one page name.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Lobby.Pages;

/// <summary>Explains the quest for golden tiles, and offers to play the next level.</summary>
public sealed class GoldenTileExplanationPopUp(PlayButton playButton, Label message) : PopUp
{
    public const string Name = "GoldenTileExplanationPopUp";

    private const string Theme = "defaultTheme";
    private const string Page = "Info";

    private IGoldenTileService _goldenTileService = null!;
    private LiveEventAnalyticsService _analytics = null!;

    public override string GetName() => Name;

    [Inject]
    public void Inject(IGoldenTileService goldenTileService, LiveEventAnalyticsService analytics) => (_goldenTileService, _analytics) = (goldenTileService, analytics);

    public override void Activate(ScreenArguments? screenArguments)
    {
        playButton.Activate(GameState.NORMALSEQUENCE, PlayButtonOpenLocation.GoldenTilePopup);
        // The level from the service is raised by one for the text: if it gives 20, the player
        // reads "From level 21 on".
        message.Text = _goldenTileService.ShouldShowLockedGoldenTile()
            ? Text.Of("GOLDEN_TILES_LOCKED", "From level {0} on, every win fills this bar.", _goldenTileService.GetFirstLevelToShow() + 1)
            : Text.Of("GOLDEN_TILES_EXPLANATION");
        base.Activate(screenArguments);
        _analytics.SendSpecialEventPopupDisplayedStat(_goldenTileService.CreateGaeEventStat("popup_displayed", Theme), Page);
    }

    public override void OnCloseButtonDown()
    {
        base.OnCloseButtonDown();
        // One stat serves both events, so the click and the close carry the same quest data. They
        // are sent after the base has handled the button.
        var quest = _goldenTileService.CreateGaeEventStat("close", Theme);
        _analytics.SendSpecialEventPopupClickedStat(quest, Page);
        _analytics.SendSpecialEventPopupClosedStat(quest, Page);
    }

    protected override void OnClosing() => playButton.Deactivate();

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var play = new PlayButton { IsOnLobby = false };
        var message = MessageLayout.Message();
        var popUp = new GoldenTileExplanationPopUp(play, message);
        var steps = new Row(24, "Steps") { Step("icons/golden-tile", 240), Step("icons/arrow", 110), Step("icons/chest-violet", 240) };
        return MessageLayout.BuildWithScenery(
            popUp, Name, Text.Of("GOLDEN_TILES_TITLE"), popUp.OnCloseButtonDown, "headers/valley",
            [new PrizeShowcase(height: 330) { Content = [steps] }, message, play.Button]);
    }

    private static Picture Step(string art, float size) => new(art) { Size = new(size), Shadow = 10 };
}
