/*
 * Shows announcements, a compensation and the inbox in a started game. Announce does the work for
 * the news scenes: it moves the date to a day on which an announcement is active, starts the game
 * and sends the signal of a click on its icon. Anything the game should find at its start, such as
 * HasIsland or edited backend data, must be set before that.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.GenericPopup;
using Oravine.Game.LiveOps.Inbox;

namespace Oravine.Tools.Gallery;

/// <summary>The shipped announcements, a compensation, and the inbox that no player sees yet.</summary>
internal static class LiveOpsScenes
{
    [PlayedScene("news/orchard")]
    private static void Orchard(TestGame game) => Announce(game, day: 2);

    [PlayedScene("news/picnic")]
    private static void Picnic(TestGame game) => Announce(game, day: 11);

    [PlayedScene("news/pond")]
    private static void Pond(TestGame game) => Announce(game, day: 23);

    /// <summary>
    /// Day 51, which Announce turns into 50 days after its first day.
    /// </summary>
    [PlayedScene("news/faces")]
    private static void Faces(TestGame game) => Announce(game, day: 23 + 28);

    [PlayedScene("news/island")]
    private static void Island(TestGame game)
    {
        game.HasIsland = true;
        Announce(game, day: 2, level: 42);
    }

    [PlayedScene("news/icon")]
    private static void Icon(TestGame game)
    {
        Announce(game, day: 2);
        game.PressWhenReady("Got it");
    }

    [PlayedScene("news/compensation")]
    private static void Compensation(TestGame game)
    {
        // Edits the backend before the game starts, so that the compensation is already waiting
        // then.
        game.Backend.Edit("compensations", all => all["outage"] = JsonNode.Parse(
            """{ "gifts": [{ "subType": 4, "amount": 300 }, { "rewardType": 1, "subType": 0, "amount": 2 }] }"""));
        game.Start();
    }

    [PlayedScene("news/inbox")]
    private static void Inbox(TestGame game) => game.Start().Screens.OpenScreen(QiroInboxPopup.Name);

    /// <summary>
    /// Day 1 is the start date itself, hence the subtraction.
    /// </summary>
    private static void Announce(TestGame game, int day, int level = 14)
    {
        (game.Level, game.HasAnnouncements, game.Date) = (level, true, new DateTime(2027, 3, 1, 9, 0, 0).AddDays(day - 1));
        game.Start().Run(1);
        // Single demands exactly one active announcement: a day with none, or with two that
        // overlap, ends in an exception instead of a wrong picture.
        var announcement = game.Get<ILiveOpsService>().GetActiveEvents<GenericPopupLiveOp>().Single();
        SignalBus.Get<IconClickedSignal>().Invoke(announcement.Id);
    }
}
