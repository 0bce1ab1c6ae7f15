using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Harness.Expedition;

/// <summary>A player's hands on the map of the expedition.</summary>
public static class ExpeditionHands
{
    // A slow finger leaves the map no swing.
    private const double DragSeconds = 0.4;
    private const float LongestDrag = 500;
    private const float NearMiddle = 200;
    private const float LeastGain = 20;
    private const float Edge = 120;

    /// <summary>Prepares a game for the first day of an expedition.</summary>
    public static TestGame WithExpedition(this TestGame game)
    {
        (game.Level, game.Date, game.HasExpedition) = (50, new(2027, 2, 8), true);
        return game;
    }

    /// <summary>With the mole hill, but without the games in the lobby, whose lessons would come first.</summary>
    public static TestGame WithMoleHill(this TestGame game)
    {
        game.HasMiniGames = true;
        game.Backend.Edit("calendar", calendar =>
        {
            var events = calendar["events"]!.AsObject();
            foreach (var round in events.Select(entry => entry.Key).Where(name => name.StartsWith("garden-dig") || name.StartsWith("merge-")).ToList())
                events.Remove(round);
        });
        return game;
    }

    /// <summary>Starts the game if it doesn't run, declines the invitation and enters by the badge.</summary>
    public static void EnterExpedition(this TestGame game)
    {
        if (!game.IsRunning)
            game.Start();
        game.RunUntil(() => game.IsVisible("Expedition invitation"));
        game.Run(0.5);
        game.Press("Close");
        game.RunUntil(() => !game.IsVisible("Expedition invitation"));
        game.Run(1);
        game.ReenterExpedition();
    }

    public static void ReenterExpedition(this TestGame game)
    {
        game.Press("Expedition badge");
        game.RunUntil(() => game.Get<ExpeditionStateModel>().CurrentState == ExpeditionState.IDLE);
        game.Run(1);
    }

    /// <summary>Drags the map until the place is near the middle of the display, or the map ends.</summary>
    public static void ShowOnMap(this TestGame game, Vector3 place)
    {
        // Where a sheet of the controls lies under the finger, the map stays; then the finger takes another place.
        foreach (var height in (float[])[0, 350, -350])
        {
            Vector2 way;
            var before = float.PositiveInfinity;
            while ((way = Display.Size / 2 - PointOf(place)).Length() > NearMiddle && way.Length() < before - LeastGain)
            {
                before = way.Length();
                var part = way * Math.Min(1, LongestDrag / way.Length());
                var middle = Display.Size / 2 + new Vector2(0, height);
                game.Drag(middle - part / 2, middle + part / 2, DragSeconds);
                game.Run(0.5);
            }

            if (MathF.Abs(way.X) < Display.Size.X / 2 - Edge && MathF.Abs(way.Y) < Display.Size.Y / 2 - Edge)
                return;
        }
    }

    /// <summary>Taps a place of the map that is on the display.</summary>
    public static void TapMap(this TestGame game, Vector3 place) => game.PressAt(PointOf(place));

    /// <summary>Taps the item on a spawn, wherever it is.</summary>
    public static void TapItem(this TestGame game, string spawn)
    {
        var place = Stage.Find<ExpeditionChapterHolder>()!.NonLinearSpawnHolders[spawn].Position + new Vector3(0, 0.4f, 0);
        // Below the middle, or the bubble of an item behind it would find its room over this one.
        game.ShowOnMap(place + new Vector3(0, 2.5f, 0));
        game.TapMap(place);
    }

    /// <summary>Taps the item, presses the button of its tooltip and waits until it is done.</summary>
    public static void ClearItem(this TestGame game, string spawn)
    {
        game.TapItem(spawn);
        game.RunUntil(() => game.CanPress("Go"), 5);
        game.Run(0.5);
        game.Press("Go");
        game.RunUntil(() => game.Get<ExpeditionStateModel>().CurrentState != ExpeditionState.INTERACTION);
        game.Run(1);
    }

    private static Vector2 PointOf(Vector3 place)
    {
        var seen = Stage.Find<ExpeditionViewHolder>()!.Camera.WorldToScreen(place);
        return new(seen.X, seen.Y);
    }
}
