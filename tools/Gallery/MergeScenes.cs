using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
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
