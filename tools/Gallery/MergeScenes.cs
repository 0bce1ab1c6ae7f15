using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Harness.Merge;

namespace Oravine.Tools.Gallery;

/// <summary>The merge boards. <c>--play merge-garden</c> opens one to be played.</summary>
internal static class MergeScenes
{
    [PlayedScene("merge-garden")]
    private static void Garden(TestGame game) => Open(game, "garden", "orchard");

    [PlayedScene("merge-tower")]
    private static void Tower(TestGame game) => Open(game, "tower", "workshop");

    [PlayedScene("merge-picnic")]
    private static void Picnic(TestGame game) => Open(game, "picnic", "picnic");

    /// <summary>In the middle of a game, with an item in the hand.</summary>
    [PlayedScene("merge-garden/playing")]
    private static void Playing(TestGame game)
    {
        var board = Open(game, "garden", "orchard", prepare: host => MergePlayer.Play(host, 120));
        game.Step();
        var item = board.Host.Controller.Query.GetFirstItemEntity(MergeGameItemAvailability.IsAvailable)!;
        SignalBus.Get<MergeGameEngineSignals.Click>().Invoke(board.Host.Id, new ClickData(item.position.Position, ClickSource.Player));
    }

    internal static MergeBoardScreen Open(TestGame game, string name, string ground, string? file = null, Action<MergeBoardHost>? prepare = null)
    {
        game.Start().Screens.CloseAllScreensNow();
        CoreLogger.LogType |= ELogType.Warning;
        return new(MergeBoardDocument.Load(name), game.Get<ILogger>(), ground: ground, file: file, prepare: prepare);
    }
}
