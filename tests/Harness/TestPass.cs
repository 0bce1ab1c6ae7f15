using Oravine.Game.Base.Common;
using Oravine.Game.Events.SeasonPass;

namespace Oravine.Harness;

/// <summary>The shipped season passes, played by their real buttons.</summary>
public static class TestPass
{
    /// <summary>The first day of an orchard pass.</summary>
    public static readonly DateTime FirstDay = new(2027, 1, 6, 9, 0, 0);

    public static TestGame WithPass(this TestGame game, int day = 0)
    {
        (game.HasPass, game.Level, game.Date) = (true, Math.Max(game.Level, 25), FirstDay.AddDays(day));
        game.Toggles.TryAdd(QiroPassLiveOpConst.FtueKey, game.HasLessons);
        return game;
    }

    /// <summary>Starts before the path, past the pop-up that announces the pass.</summary>
    public static TestGame StartPass(this TestGame game)
    {
        if (game.HasAlbum)
            game.StartWithAlbum();
        else
            game.Start();
        game.PressWhenReady("Pass start/Continue");
        game.RunUntil(() => game.IsVisible("Missions"));
        game.Run(0.6);
        return game;
    }

    public static QiroPassLiveOpData? CurrentPass(this TestGame game) => game.Get<IQiroPassEventsManager>().GetMostPriorityEventData();

    public static void OpenPass(this TestGame game)
    {
        game.PressWhenReady("Pass badge");
        game.RunUntil(() => game.IsVisible("Missions"));
        game.Run(0.6);
    }

    public static void ClosePass(this TestGame game)
    {
        game.PressWhenReady("Pass/Close");
        game.RunUntil(() => !game.IsVisible("Missions"));
    }

    /// <summary>Waits until its price can be pressed: a button that costs something ignores early fingers.</summary>
    public static void OpenOffer(this TestGame game)
    {
        game.PressWhenReady("Activate");
        game.RunUntil(() => game.IsVisible("Pass offer"));
        game.Run(1);
    }

    /// <summary>Buys the pass from its open path.</summary>
    public static void BuyPass(this TestGame game, string button = "Buy")
    {
        game.OpenOffer();
        game.Press($"Pass offer/{button}");
        game.PressWhenReady("PLATFORM_BUY");
        game.WaitForScreen("PurchaseCompletedPopUp");
        game.PressWhenReady("CONTINUE");
        game.PressWhenReady("Claim perks");
    }
}
