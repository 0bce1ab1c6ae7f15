using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View.Looks;
using Oravine.Harness.Merge;

namespace Oravine.Tools.Gallery;

/// <summary>The merge boards. <c>--play merge-garden</c> opens one to be played; it goes on the next time.</summary>
internal static class MergeScenes
{
    [PlayedScene("merge-garden")]
    private static void Garden(TestGame game) => Open(game, "garden", "orchard");

    [PlayedScene("merge-tower")]
    private static void Tower(TestGame game) => Open(game, "tower", "workshop");

    [PlayedScene("merge-picnic")]
    private static void Picnic(TestGame game) => Open(game, "picnic", "picnic");

    [PlayedScene("merge-garden/playing")]
    private static void Playing(TestGame game)
    {
        var board = Open(game, "garden", "orchard", host => MergePlayer.Play(host, 120));
        game.Step();
        var item = board.Host.Controller.Query.GetFirstItemEntity(MergeGameItemAvailability.IsAvailable)!;
        SignalBus.Get<MergeGameEngineSignals.Click>().Invoke(board.Host.Id, new ClickData(item.position.Position, ClickSource.Player));
    }

    /// <summary>Nobody plays, so two items beckon; before that something was asked of a full board.</summary>
    [PlayedScene("merge-garden/full")]
    private static void Full(TestGame game)
    {
        var board = Open(game, "garden", "orchard");
        for (var taps = 0; taps < 20; taps++)
            game.Press("Producer");
        game.Run(3);
        game.PressAt(board.PointOf(new(3, 0)));
    }

    /// <summary>A card that has just become active between one that was and one that is not yet.</summary>
    [Template("merge-orders")]
    private static SceneObject Orders()
    {
        var orders = Enumerable.Range(0, 3).Select(_ => MergeOrderLook.Create()).ToList();
        for (var i = 0; i < orders.Count; i++)
        {
            var sprite = Pictures.Get($"merge/orchard-{3 * i + 4}", 200);
            orders[i].Initialize(sprite, sprite, isActive: i == 0);
        }

        orders[1].Activate().Forget();
        return new Plate(Moulds.Well, "Orders") { Size = new(600, 220), Content = [new Row(20) { Content = [orders[0].Owner, orders[1].Owner, orders[2].Owner] }] };
    }

    [PlayedScene("merge-tower/scrolling")]
    private static void Scrolling(TestGame game)
    {
        Open(game, "tower", "workshop");
        game.Press("Reveal");
        game.Run(1);
    }

    private static MergeBoardScreen Open(TestGame game, string name, string ground, Action<MergeBoardHost>? prepare = null)
    {
        if (!game.IsRunning)
            game.Start().Screens.CloseAllScreensNow();
        CoreLogger.LogType |= ELogType.Warning;
        var file = PlayWindow.SavesIn is { } folder ? Path.Combine(folder, $"{name}.json") : null;
        var board = new MergeBoardScreen(MergeBoardDocument.Load(name), game.Get<ILogger>(), ground: ground, file: file, prepare: prepare);
        if (file == null)
            return board;

        // What the last moments have changed is stored when the window closes.
        Platform.Quitting += board.Dispose;
        board.Root.Add(SmallButton.WithIcon("icons/restart", () => BeginAnew(board)).At(Side.TopRight, -60, -60));
        return board;

        void BeginAnew(MergeBoardScreen former)
        {
            Platform.Quitting -= former.Dispose;
            former.Dispose();
            File.Delete(file);
            Open(game, name, ground);
        }
    }
}
