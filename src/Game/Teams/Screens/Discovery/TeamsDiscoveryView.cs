using Oravine.Game.Teams.Screens.Page;
using Oravine.Game.Teams.Screens.Rows;
using Oravine.Game.Teams.Screens.Texts;

namespace Oravine.Game.Teams.Screens.Discovery;

/// <summary>The list of teams, with a search and the way to a team of one's own.</summary>
public sealed class TeamsDiscoveryView : Element
{
    private const float SearchHeight = 190;
    private const float ListTop = TeamsHeader.Height + SearchHeight;

    private readonly Text _placeholder = TeamsText.Label("Search teams");
    private readonly Column _list = new(16, "Teams") { Padding = new(0, 0, 14, 30) };
    private readonly Slot _listArea = new("List area");
    private readonly Picture _emptyPicture = new("icons/search", "Empty picture") { Size = new(240), Offset = new(0, 250), Shadow = 10, Active = false };
    private readonly TeamsLoadingIndicator _loader;
    private readonly TeamsViewPool<TeamsListRowView> _pool;
    private readonly SmallButton _create, _myTeam, _refresh;
    private Action? _onSearch, _onClearSearch;
    private Action<string>? _onSearchInputFocused;

    /// <param name="create">Opens the form of a new team.</param>
    /// <param name="myTeam">Leads a player who has a team back to it.</param>
    public TeamsDiscoveryView(Action create, Action myTeam, Action refresh) : base("Team list")
    {
        Inset = default;
        _listArea.Inset = new(0, 0, ListTop, 226);
        ListScrollRect = new(name: "Teams list") { Inset = default, Content = [_list] };
        SearchInput = new(_placeholder, name: "Search teams") { Size = new(850, 118), Limit = 50 };
        SearchInput.FocusGained += OnFocusGained;
        SearchInput.FocusLost += () => SearchInput.Placeholder = _placeholder;
        SearchButton = new(default, () => _onSearch?.Invoke(), Tone.Blue, "icons/search") { Name = "Search", Size = new(122) };
        ClearSearchButton = new(default, () => _onClearSearch?.Invoke(), Tone.Calm, "icons/close") { Name = "Clear search", Size = new(84), Active = false };
        SearchInput.Add(ClearSearchButton.At(Side.Right, -18, 0));
        _create = new(TeamsText.Label("Create"), create, Tone.Green, "icons/plus") { Name = "Create team", Inset = default, Active = false };
        _myTeam = new(TeamsText.Label("My team"), myTeam, Tone.Blue, "icons/team") { Name = "To my team", Inset = default, Active = false };
        _refresh = new(TeamsText.Label("Try again"), refresh, Tone.Blue) { Name = "Refresh teams", Size = new(380, 120), Offset = new(0, -270), Active = false };
        _listArea.Content = [ListScrollRect, _emptyPicture, EmptyText, _refresh];
        _loader = new(_listArea);
        Content =
        [
            _listArea, new TeamsHeader(TeamsText.Label("Teams"), new Slot("Way on") { Size = new(350, 118), Content = [_create, _myTeam] }),
            new Row(24, "Search row") { Anchor = Side.Top, Offset = new(0, -TeamsHeader.Height - SearchHeight / 2), Content = [SearchInput, SearchButton] },
        ];
        _pool = new(static () => new(), _list, $"TeamsDiscoveryView_{GetHashCode()}");
    }

    public InputField SearchInput { get; }

    public SmallButton SearchButton { get; }

    public SmallButton ClearSearchButton { get; }

    public ScrollArea ListScrollRect { get; }

    /// <summary>Shown where there are no teams to see.</summary>
    public Label EmptyText { get; } = new(name: "Empty") { Size = new(880, 320), Offset = new(0, -20), Style = Lettering.Plain(54) with { Place = TextPlace.Top }, Color = Palette.Violet };

    public IReadOnlyList<TeamsListRowView> Rows => _pool.Rows;

    public void Bind(
        Action onSearch, Action onClearSearch, Action<string> onSearchInputSubmitted, Action<string> onSearchInputChanged, Action<string> onSearchInputFocused)
    {
        (_onSearch, _onClearSearch, _onSearchInputFocused) = (onSearch, onClearSearch, onSearchInputFocused);
        SearchInput.Submitted += onSearchInputSubmitted;
        SearchInput.Changed += onSearchInputChanged;
    }

    public void ResizeRows(int count) => _pool.Resize(count);

    public void ShowWayOn(bool canCreate, bool hasTeam) => (_create.Active, _myTeam.Active) = (canCreate, hasTeam);

    public void ShowLoading(bool loading) => _loader.Show(loading);

    /// <param name="search">The list shows what was searched.</param>
    /// <param name="shortQuery">There is too little to search for.</param>
    /// <param name="loadedEmpty">Nothing was found.</param>
    /// <param name="unavailable">There is no connection.</param>
    public void ShowState(bool search, bool shortQuery, bool loadedEmpty, bool unavailable)
    {
        ClearSearchButton.Active = search;
        _emptyPicture.Art = unavailable ? "icons/wifi-off" : search ? "icons/search" : "icons/team";
        _refresh.Active = unavailable || loadedEmpty && !search;
        var isEmpty = unavailable || search && shortQuery || loadedEmpty;
        (_emptyPicture.Active, EmptyText.Active, ListScrollRect.Active) = (isEmpty, isEmpty, !isEmpty);
    }

    protected override void OnDestroyed()
    {
        _loader.Dispose();
        _pool.Dispose();
        base.OnDestroyed();
    }

    private void OnFocusGained()
    {
        SearchInput.Placeholder = "";
        _onSearchInputFocused?.Invoke(SearchInput.Text);
    }
}
