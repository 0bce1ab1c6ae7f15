using System.Text.Json.Nodes;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MergeGames.Bingo.Rules;
using Oravine.Game.Events.MergeGames.Bingo.Views;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Harness.Merge;

/// <summary>A player at the picnic, from the badge in the lobby to its page.</summary>
public sealed class PicnicVisit
{
    public const string Icon = "Picnic icon";

    private readonly TestGame _game;

    /// <param name="rows">The board to begin with, in place of the shipped one.</param>
    /// <param name="cards">Which of the shipped cards there are, from 1; all of them without any.</param>
    /// <param name="hasLessons">Whether the event teaches its first steps.</param>
    public PicnicVisit(TestGame game, string[]? rows = null, int[]? cards = null, int energy = 10, bool hasLessons = false)
    {
        _game = game;
        (game.Level, game.HasMiniGames, game.Date) = (40, true, new(2027, 1, 14, 9, 0, 0));
        game.Backend.Edit("calendar", calendar =>
        {
            var settings = HittingGame.Settings(calendar["events"]!["merge-picnic"]!.AsObject());
            (settings["miniGameFtue"], settings["initialCurrency"]) = (hasLessons, energy);
        });
        game.Backend.Edit("merge-games", games =>
        {
            var picnic = games["picnic"]!;
            if (rows != null)
                picnic["board"] = new JsonArray([.. rows.Select(row => JsonValue.Create(row))]);
            if (cards != null)
                picnic["cards"] = new JsonArray([.. cards.Select(card => picnic["cards"]![card - 1]!.DeepClone())]);
        });
    }

    private PicnicVisit(TestGame game) => _game = game;

    public BingoMergeMainPopupView Page { get; private set; } = null!;

    public BingoMergeGameViewData Data => Page.Game!;

    public BingoBoardController Card => Data.BoardController;

    private IMergeGameQuery Query => Data.MergeGameEngineController.Query;

    /// <summary>The visit of who has opened the page already; none when it is not open.</summary>
    public static PicnicVisit? In(TestGame game) => FindPage(game) is { } page ? new(game) { Page = page } : null;

    public void Start()
    {
        if (!_game.IsRunning)
            _game.Start();
        _game.RunUntil(() => _game.CanPress(Icon));
    }

    public void Open()
    {
        _game.PressWhenReady(Icon);
        _game.RunUntil(() => FindPage(_game) != null);
        Page = FindPage(_game)!;
        _game.Run(0.5);
    }

    /// <summary>Leaves the page; whoever still holds on to it keeps the returned reference alive.</summary>
    public WeakReference Leave()
    {
        var left = new WeakReference(Page);
        _game.Press("Close");
        _game.Run(1);
        Page = null!;
        return left;
    }

    /// <summary>Where the middle of a cell of the merge board is on the display.</summary>
    public Vector2 PointOf(BoardElementPosition position) =>
        OnDisplay(Page.BoardHolder.GetBelow<MergeGameBoardView>()!.TryGetCell(position, out var found) ? found.Owner : throw new ArgumentOutOfRangeException(nameof(position)));

    public Vector2 PointOf(BingoCellConfigData cell) => OnDisplay(Page.UpperGrid.GetBelow<BingoMergeBoardView>()!.Cells[cell.Index - 1].Owner);

    /// <summary>Presses cells of the card, by their places from 1.</summary>
    public void Fill(params IEnumerable<int> places)
    {
        foreach (var place in places)
        {
            _game.RunUntil(() => Page.UpperGrid.CanSubmit);
            _game.PressAt(PointOf(Card.CurrentLevel.Cells.Single(cell => cell.Index == place)));
        }
    }

    /// <summary>Does with a finger what is most useful: fills a cell, else merges, else asks for something new. False when nothing is left.</summary>
    public bool MakeMove()
    {
        if (_game.CanPress("Next card"))
        {
            _game.Press("Next card");
            return true;
        }

        if (Card.CurrentLevel.Cells.Find(cell => Card.IsReady(cell.CellId)) is { } ready && Page.UpperGrid.CanSubmit)
        {
            _game.PressAt(PointOf(ready));
            return true;
        }

        var items = Query.GetAllItemsEntities(Card.IsEligibleItem);
        foreach (var item in items)
        {
            if (!Card.CanHintMergeItem(item) || items.Find(other => other != item && Data.MergeGameEngineController.MergeController.CanMerge(item, other)) is not { } partner)
                continue;
            _game.Drag(PointOf(item.position.Position), PointOf(partner.position.Position), 0.05);
            return true;
        }

        var producers = Query.GetProducerEntities();
        var producer = producers.Find(producer => producer.produce.Items.Exists(output => Card.IsProducerOutputNeeded(output.ItemId!))) ?? producers[0];
        if (Data.CurrencyController.CurrencyAmount == 0 || Query.GetFirstCellEntity(cell => Query.IsEmptyCell(cell.position.Position)) == null)
            return false;
        _game.PressAt(PointOf(producer.position.Position));
        return true;
    }

    private static BingoMergeMainPopupView? FindPage(TestGame game) =>
        game.Get<IPopupService>().PopupsContainer?.GetBelow<BingoMergeMainPopupView>() is { Game: not null } page ? page : null;

    private static Vector2 OnDisplay(SceneObject place) => new Vector2(place.WorldPosition.X, place.WorldPosition.Y) + Display.Size / 2;
}
