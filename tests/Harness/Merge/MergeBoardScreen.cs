/*
 * Puts a playable merge board on the stage: host, view pool, buttons, the engine's view and the
 * covers over closed areas. The constructor builds them in order of need, with the host first,
 * since all the others read from it. While the screen stands, Ticker passes each frame on to the
 * host. When an area is revealed, OpenArea lifts its covers and then scrolls the board. Dispose
 * takes everything down again.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.Merge.View.Looks;

namespace Oravine.Harness.Merge;

/// <summary>A merge board to look at and to play: the board with the plain buttons that its game lends it.</summary>
public sealed class MergeBoardScreen : IDisposable
{
    private const string Tag = "merge_board";

    private readonly MergeBoardDocument _document;
    private readonly CancellationTokenSource _closing = new();
    private readonly Slot _boardParent;
    private readonly MergeBoardButtons _buttons;
    private readonly ItemSelectionInfoController _info = InfoLineLook.Create();

    /// <param name="ground">The drawing behind the board.</param>
    /// <param name="file">Where the board is stored, and goes on from.</param>
    /// <param name="prepare">Plays on before the player sees the board.</param>
    public MergeBoardScreen(
        MergeBoardDocument document, ILogger logger, string id = "merge", string ground = "orchard", string? file = null, Action<MergeBoardHost>? prepare = null)
    {
        _document = document;
        Host = new(document, logger, id, file);
        // Runs before any view exists, so the views are built from the state that the preparation
        // leaves behind.
        prepare?.Invoke(Host);
        Pool = new(document);
        _buttons = new(document, Host);
        var columns = document.Board[0].Count;
        // Fits the board to the width of seven columns: 7 columns give scale 1, 10 give 0.7.
        _boardParent = new("Board place") { Anchor = Side.Top, Offset = new(0, -820), Scale = new(7f / columns) };
        (_info.Owner as Element)!.At(Side.Top, y: -1420);
        Root = new Slot("Merge board")
        {
            Inset = default,
            Content =
            [
                new Picture($"merge/ground-{ground}") { Size = new(1125, 2436) },
                new PlayArea { Content = [_boardParent, (Element)_info.Owner, _buttons.Root] },
                Pool.Store,
                new Ticker(),
            ],
        };
        Stage.Add(Root);

        // The producer stands outside the grid but is an item to the engine, so its view is
        // entered under the position that the document gives it. It must match the position the
        // host created the entity with.
        Dictionary<BoardElementPosition, BoardElement> beside = [];
        if (_buttons.Producer is { } producer)
            beside.Add(new(document.Beside[0].Row, document.Beside[0].Column), new(null, producer, null));
        View = new(
            logger, Pool, Host.Controller, MergeBoardLook.Visuals(), _info, Host, Host, _boardParent, beside, new("board", "producer_aToB"),
            document.Board.Count > BoardWindow.VisibleRows, Tag, _closing.Token, _closing.Token, () => { }, _buttons.Producer?.RectTransform);
        // The queue and the second producer may be null here, where the document has none. They
        // are set before Initialize, as is the info line.
        View.SetQueueViewButtonTransform(_buttons.Queue);
        View.SetSecondaryProducerButtonTransform(_buttons.SecondaryProducer);
        View.SetSecondaryProducerFeedTarget(_buttons.SecondaryProducer);
        _info.Initialize("upgrade", Host.FeedItemId);
        _info.SetDefaultText();
        View.Initialize();
        // Comes after the view is initialized, since each cover is hung on the view's element for
        // its cell.
        Covers = new(View.BoardViewController, Host, _closing.Token);
        Host.Controller.MergeGameEngineActions.AreaRevealed += area => OpenArea(area).Forget(Tag);
    }

    public Slot Root { get; }

    public MergeBoardHost Host { get; }

    public MergeBoardPool Pool { get; }

    public MergeGameEngineViewController View { get; }

    public AreaCovers Covers { get; }

    /// <summary>Where the middle of a cell is on the display.</summary>
    public Vector2 PointOf(BoardElementPosition position) => View.BoardViewController.TryGetCellElement(position, out var cell)
        ? new Vector2(cell.Owner.WorldPosition.X, cell.Owner.WorldPosition.Y) + Display.Size / 2
        : throw new ArgumentOutOfRangeException(nameof(position), $"The board has no cell {position}");

    /// <summary>Closes the board in the middle of whatever moves.</summary>
    public void Dispose()
    {
        // Cancelled first, so that running waits and scrolls learn of the end before the view and
        // the slots they work on are gone. The host goes after the view that reads from it.
        _closing.Cancel();
        View.Deinitialize();
        Host.Dispose();
        Root.Destroy();
    }

    private async Task OpenArea(int area)
    {
        // The scroll waits until the covers are gone and the engine has been told.
        await Covers.Open(area);
        // Areas count from 1 and the list from 0, so area 1 reads the first entry. An area without
        // an entry gives 0 rows and does not scroll.
        var rows = _document.ScrollRowsPerArea.ElementAtOrDefault(area - 1);
        if (rows > 0)
            await View.BoardScrollController.ScrollRowsAsync(rows, _closing.Token);
    }

    /// <summary>
    /// Sits in the tree under Root, so the ticks stop when the screen is destroyed.
    /// </summary>
    private sealed class Ticker : Component, IUpdate
    {
        public void Update() => MergeBoardHost.Tick();
    }
}

/// <summary>Hides the areas of a board that are not open yet.</summary>
public sealed class AreaCovers
{
    private readonly MergeBoardHost _host;
    private readonly CancellationToken _closing;
    /// <summary>
    /// Covers by area index. Asking for an area that has none gives an empty sequence instead of
    /// throwing.
    /// </summary>
    private readonly ILookup<int, Picture> _covers;

    public AreaCovers(MergeGameBoardViewController board, MergeBoardHost host, CancellationToken closing)
    {
        (_host, _closing) = (host, closing);
        // ToLookup runs at once, so all covers are hung during construction. Cells without an
        // element are dropped first, which is what lets Cover rely on finding one.
        _covers = host.Controller.Query.GetAllCellEntities(cell => cell.isCovered)
            .Where(cell => board.TryGetCellElement(cell.position.Position, out _))
            .ToLookup(cell => cell.area.Index, cell => Cover(board, cell.position.Position));
    }

    /// <summary>Lifts the covers of an area, and lets it take part in play.</summary>
    public async Task Open(int area)
    {
        foreach (var cover in _covers[area])
        {
            cover.ScaleTo(1.3f, 0.4f).Ease(Ease.OutCubic);
            // Each cover destroys itself once it has faded, so an area can be uncovered only once.
            cover.FadeTo(0, 0.4f).OnComplete(cover.Destroy);
        }

        // As long as the two tweens above, so the engine hears of the finished reveal only when
        // the covers have faded. An area without covers waits too, and is still reported.
        await Wait.Seconds(0.4, _closing);
        SignalBus.Get<MergeGameEngineSignals.AreaRevealAnimationFinished>().Invoke(_host.Id, area);
    }

    private static Picture Cover(MergeGameBoardViewController board, BoardElementPosition position)
    {
        board.TryGetCellElement(position, out var cell);
        var cover = new Picture("merge/cover", "Cover") { Inset = default };
        cell!.Owner.Add(cover);
        return cover;
    }
}
