using Oravine.Game.Base.Common;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets.Tooltips;
using Oravine.Game.Teams.CardAlbums.Tutorials;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>The grid of an album's sets. Sideways drags go to the lobby, and during the tutorial it stands still.</summary>
internal sealed class AlbumScrollerView : Element
{
    private const int Columns = 3;
    private const float ColumnSpacing = 26;

    private readonly Subscriptions _subscriptions = new();
    private readonly RoutingList _list;
    private Container _container = null!;
    private List<SetViewData> _data = [];

    public AlbumScrollerView() : base("Set grid")
    {
        _list = new(CreateRow, ShowRow) { Inset = default, RowLength = SetComponentView.Size.Y, Spacing = 24, Margin = 20, FadeLength = 60 };
        Add(_list);
    }

    [Inject]
    public void Inject(Container container, IMenuSwipeService menuService)
    {
        (_container, _list.Menu) = (container, menuService);
        menuService.InitializeScreenPageIndex(ScreenType.SeasonalAlbum);
    }

    public void Initialize(List<SetViewData> sets)
    {
        _data = sets;
        _subscriptions
            .On<ShowTooltipSignal>(_list.StopMovement)
            .On<CardsTutorialStartedSignal>(BeginTutorial)
            .On<CardsTutorialFinishedSignal>(() => _list.Enabled = true);
        _list.Show((sets.Count + Columns - 1) / Columns);
    }

    protected override void OnDestroyed()
    {
        _subscriptions.Clear();
        base.OnDestroyed();
    }

    // The set that the player is to open holds a card already.
    private void BeginTutorial()
    {
        _list.Enabled = false;
        var first = Math.Max(0, _data.FindIndex(set => set.CollectedCards.Value > 0));
        _list.JumpTo(first / Columns);
        if (_list.RowAt(first / Columns)?.Children[first % Columns] is Button set)
            TutorialObject.On(set, AlbumTutorial.FirstSet);
    }

    private Element CreateRow()
    {
        var row = new Slot("Row") { Size = new(Columns * (SetComponentView.Size.X + ColumnSpacing), SetComponentView.Size.Y) };
        for (var column = 0; column < Columns; column++)
            row.Add(new SetComponentView().Button.At(Side.Center, (column - 1) * (SetComponentView.Size.X + ColumnSpacing)));
        _container.InjectTree(row);
        return row;
    }

    private void ShowRow(Element row, int rowIndex)
    {
        foreach (var (column, cell) in row.Children.Index())
        {
            var index = rowIndex * Columns + column;
            cell.Active = index < _data.Count;
            if (cell.Active)
                cell.Get<SetComponentView>()!.Initialize(_data[index]);
        }
    }

    private sealed class RoutingList(Func<Element> create, Action<Element, int> show) : RecyclingList(create, show)
    {
        private bool _moveSwipeMenuItem;

        public IMenuSwipeService Menu { get; set; } = null!;

        public override void OnBeginDrag(PointerEvent e)
        {
            var way = Vector2.Abs(e.Position - e.PressPosition);
            _moveSwipeMenuItem = Enabled && way.X > way.Y;
            if (_moveSwipeMenuItem)
                Menu.OnBeginDrag(e.Position);
            else
                base.OnBeginDrag(e);
        }

        public override void OnDrag(PointerEvent e)
        {
            if (_moveSwipeMenuItem)
                Menu.OnDrag(e.Position);
            else
                base.OnDrag(e);
        }

        public override void OnEndDrag(PointerEvent e)
        {
            if (_moveSwipeMenuItem)
                Menu.OnEndDrag(e.Position);
            else
                base.OnEndDrag(e);
        }
    }
}
