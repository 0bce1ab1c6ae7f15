using Oravine.Game.Base.Common;
using Oravine.Game.LiveOps.Inbox;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Tests.LiveOps;

public sealed class InboxTests
{
    [Fact]
    public void The_inbox_stays_hidden_and_a_new_league_block_clears_its_counts()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var inbox = game.Get<QiroInboxService>();
        var button = Stage.FindAll<QiroInboxLobbyButton>(inactive: true).Single();
        Assert.False(game.IsVisible("Inbox"));

        inbox.ConfigModel.showAtSessionStartCount = 1;
        inbox.MarkShowAtSessionStart();
        SignalBus.Get<QiroMasterBlockUpdatedSignal>().Invoke(false);
        Assert.False(inbox.ShouldShowAtSessionStart());
        SignalBus.Get<QiroMasterBlockUpdatedSignal>().Invoke(true);
        Assert.True(inbox.ShouldShowAtSessionStart());

        var action = new InboxGameAction(0, DisplayType.SessionStart);
        action.Run();
        button.OnClick();
        Assert.Equal((true, false), (action.IsCompleted, game.Screens.IsScreenActive(QiroInboxPopup.Name)));
        game.SendReports();
        Assert.Contains(game.Events("news_lobby_icon_click"), click => click["paying_user"] != null);
    }

    [Fact]
    public void A_place_that_fills_the_display_has_the_displays_own_pixels()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var place = new Slot { Inset = default };
        Stage.Add(place);
        game.Step();
        var rect = QiroInboxPopup.RectTransformToScreenSpace(place, Drawing.Main, cutDecimals: false);
        Assert.True(Vector4.Distance(new(0, 0, Display.PixelWidth, Display.PixelHeight), new(rect.X, rect.Y, rect.Width, rect.Height)) < 0.1f, $"{rect}");
    }
}
