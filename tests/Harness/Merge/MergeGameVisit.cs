using System.Text.Json.Nodes;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MergeGames.Views;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Harness.Merge;

/// <summary>A player at one of the shipped merge games, from the badge in the lobby to its page.</summary>
public sealed class MergeGameVisit
{
    public const string Orchard = "orchard";
    public const string Workshop = "workshop";

    private readonly TestGame _game;
    private readonly string _icon;

    /// <param name="hasLessons">Whether the event teaches its first steps.</param>
    public MergeGameVisit(TestGame game, string name, Action<JsonObject>? edit = null, bool hasLessons = false)
    {
        (_game, _icon) = (game, name == Orchard ? "Orchard icon" : "Toy Workshop icon");
        (game.Level, game.HasMiniGames, game.Date) = (40, true, new(2027, 1, name == Orchard ? 7 : 21, 9, 0, 0));
        game.Backend.Edit("calendar", calendar =>
        {
            var entry = calendar["events"]![$"merge-{name}"]!.AsObject();
            HittingGame.Settings(entry)["miniGameFtue"] = hasLessons;
            edit?.Invoke(entry);
        });
    }

    private MergeGameVisit(TestGame game) => (_game, _icon) = (game, "");

    public MergeChainMainPopupView Page { get; private set; } = null!;

    public MergeChainGameViewData Data => Page.Game!;

    public string Icon => _icon;

    /// <summary>The visit of who has opened the page already.</summary>
    public static MergeGameVisit In(TestGame game)
    {
        var visit = new MergeGameVisit(game);
        visit.FindPage();
        return visit;
    }

    public void Start()
    {
        if (!_game.IsRunning)
            _game.Start();
        _game.RunUntil(() => _game.CanPress(_icon));
    }

    /// <summary>Opens the page, as it stands when all has come in.</summary>
    public void Open()
    {
        _game.PressWhenReady(_icon);
        _game.RunUntil(() => _game.CanPress("Main producer"));
        FindPage();
        _game.Run(0.5);
    }

    /// <summary>Back to the lobby, where the badge can be pressed again.</summary>
    public void Close()
    {
        _game.PressWhenReady("Close");
        _game.RunUntil(() => _game.CanPress(_icon));
    }

    /// <summary>Where the middle of a cell is on the display.</summary>
    public Vector2 PointOf(BoardElementPosition position)
    {
        var cell = Page.BoardHolder.GetBelow<MergeGameBoardView>()!.TryGetCell(position, out var found) ? found.Owner.WorldPosition : default;
        return new Vector2(cell.X, cell.Y) + Display.Size / 2;
    }

    public MergeGameEntity? Find(string itemId) =>
        Data.MergeGameEngineController.Query.GetFirstItemEntity(item => MergeGameItemAvailability.IsAvailable(item) && item.itemId.Id == itemId);

    /// <summary>Does with a finger what is most useful: merges, else collects, else asks for something new. False when nothing is left.</summary>
    public bool MakeMove()
    {
        var (query, rules) = (Data.MergeGameEngineController.Query, Data.MergeGameEngineController.MergeController);
        var items = query.GetAllItemsEntities(item => MergeGameItemAvailability.IsAvailable(item) && item.hasPosition);
        foreach (var item in items)
        {
            if (query.GetAllItemsEntities(other => other != item && rules.CanMerge(item, other)) is not [var partner, ..])
                continue;
            _game.Drag(PointOf(item.position.Position), PointOf(partner.position.Position), 0.05);
            return true;
        }

        var isCharged = Page.SecondaryProducerView!.IsActive;
        if (items.Find(item => item.isCollectable && (item.itemId.Id != Data.Config.SecondaryProducerConfig.FeedItemId || !isCharged)) is { } resource)
        {
            _game.PressAt(PointOf(resource.position.Position));
            _game.PressAt(PointOf(resource.position.Position));
            return true;
        }

        if (query.GetFirstCellEntity(cell => query.IsEmptyCell(cell.position.Position)) == null)
            return false;
        if (Data.QueueController.Count > 0)
            _game.PressWhenReady("Queue");
        else if (isCharged && _game.CanPress("Secondary producer")) // A lesson may let only the other one be pressed.
            _game.Press("Secondary producer");
        else if (Data.CurrencyController.CurrencyAmount < Data.MultiplierProvider.SelectedMultiplier)
            return false;
        else
            _game.Press("Main producer");
        return true;
    }

    private void FindPage() => Page = _game.Get<IPopupService>().PopupsContainer!.GetBelow<MergeChainMainPopupView>()!;
}
