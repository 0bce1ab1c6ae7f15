/*
 * Shows the player's cosmetics as a grid of tiles, one kind at a time, and turns presses on them
 * into changes of a draft kept by the selection controller. Initialize needs the injected
 * services; it subscribes, empties the grid and opens a tab. ShowTab then reuses or adds the tiles
 * of that kind. A press comes back over the signal bus to OnCosmeticSelected and SelectCosmetic,
 * which changes the draft, moves the check mark and announces the new preview. When the player's
 * cosmetics change, the tiles are thrown away and built again, because each one keeps the lock
 * state it was built with.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Profile.Editing;

/// <summary>The player's wardrobe: icons, frames or badges. What is picked is only a draft.</summary>
public sealed class CredentialsIconSelectionPanel : Component
{
    private const float Width = 832;
    private const float Spacing = 24;
    private const float SocialHeight = 128;

    /// <summary>
    /// Sets the load delay by whole division: a tab's first four tiles wait 0 frames, the fifth to
    /// the eighth wait one, and so on.
    /// </summary>
    private const int LoadedTogether = 4;

    // Few things are shown larger.
    private const int MostInThreeColumns = 9;

    private readonly Subscriptions _subscriptions = new();
    private readonly float _height;
    /// <summary>
    /// Holds the tiles of the tabs opened since the last ClearTiles; those of other tabs stay here
    /// hidden, so going back to a tab loads nothing again.
    /// </summary>
    private readonly Dictionary<(CosmeticType Type, string Id), GoldenTournamentIconDisplayer> _tiles = [];
    private readonly Grid _grid = new(default, new(Spacing)) { Padding = new(12, 16) };
    private readonly ScrollArea _scrollArea;
    private readonly SmallButton _socialButton;
    private CredentialsCosmeticsSelectionController _selection = null!;
    private IPlayerCredentialsService _credentials = null!;
    private IAuthService _auth = null!;
    private IConfigDefaultsService _toggles = null!;
    private bool _showSocialButton;

    public CredentialsIconSelectionPanel(float height)
    {
        _height = height;
        _scrollArea = new() { Size = new(Width + 24, height), FadeLength = 60, Content = [_grid] };
        _socialButton = new(Text.Of("SIGN_IN_WITH", "", $"{AuthProviders.Facebook}"), LogIn, icon: "icons/login") { Size = new(820, SocialHeight), Active = false };
        Column = new(Spacing, "Wardrobe") { _socialButton, _scrollArea, this };
    }

    public Column Column { get; }

    public CosmeticType CurrentTab { get; private set; }

    public IReadOnlyDictionary<CosmeticType, string> Changes => _selection.Changes;

    public int SelectedIconId => _selection.SelectedIconId;

    /// <summary>
    /// Art of the drafted icon, on which frames are tried on. AddTile reads it whenever a tab is
    /// shown, so an icon picked on one tab appears behind the frames when theirs opens.
    /// </summary>
    private string Face => $"avatars/{CredentialsUtils.ReplaceIconIdWithDefault(SelectedIconId)}";

    /// <summary>
    /// Creates the controller as well, so it must run before anything that reads or changes the
    /// draft.
    /// </summary>
    [Inject]
    public void Inject(IPlayerCredentialsService credentials, IAuthService auth, IConfigDefaultsService toggles) =>
        (_credentials, _selection, _auth, _toggles) = (credentials, new(credentials), auth, toggles);

    /// <param name="preserveDraft">Keeps what was picked, and the tab.</param>
    public void Initialize(bool preserveDraft)
    {
        // A second Initialize would otherwise leave two subscriptions, and one press would be
        // handled twice.
        Deactivate();
        _subscriptions.On<PlayerCosmeticsChangedSignal>(OnCosmeticsChanged).On(SignalBus.Get<CredentialsCosmeticSelectedSignal>(), OnCosmeticSelected);
        ClearTiles();
        _selection.Initialize(preserveDraft);
        var isConnected = _auth is { HasState: true, Provider: AuthProviders.Facebook };
        // Must be known before ShowTab, which uses it to divide the height between button and
        // grid.
        _showSocialButton = _credentials.SocialProfileEnabled && !isConnected && _auth.CanLogin(AuthProviders.Facebook) && _toggles.GetToggle("edit_profile_fb_login", false);
        _socialButton.Interactable = true;
        ShowTab(preserveDraft ? CurrentTab : CosmeticType.AvatarIcon);
        var hasPicture = isConnected && !string.IsNullOrEmpty(_credentials.PlayerAvatarUrl);
        // The button is offered only to a player who isn't connected and the picture needs a
        // connection, so "Social" and "ImageUrl" can't both apply.
        SignalBus.Get<EditProfilePopupSignal>().Invoke(new(_showSocialButton ? "Social" : hasPicture ? "ImageUrl" : "None", isConnected));
    }

    public void Activate() => Column.Active = true;

    /// <summary>Stops following the player's cosmetics. What is shown stays while the surroundings fade.</summary>
    public void Deactivate() => _subscriptions.Clear();

    public string? GetDraftId(CosmeticType type) => _selection.GetDraftId(type);

    public void ShowTab(CosmeticType type)
    {
        CurrentTab = type;
        _socialButton.Active = _showSocialButton && type == CosmeticType.AvatarIcon;
        // With the button shown, a height of 664 leaves 664 - 128 - 24 = 512 for the grid.
        _scrollArea.Size = _scrollArea.Size with { Y = _socialButton.Active ? _height - SocialHeight - Spacing : _height };
        // All tiles go dark first; AddTile then lights up those of this tab.
        foreach (var tile in _tiles.Values)
            tile.Active = false;
        // The empty id stands for wearing no badge. On the first visit it is added before the
        // badges, so it leads them.
        if (type == CosmeticType.AvatarBadge)
            AddTile("");
        foreach (var item in _credentials.Cosmetics.GetItems(type).Where(item => item.Id != LegacyCosmetics.NormalFrame))
            AddTile(item.Id);
        // Nine tiles make 3 columns with cells of 856 / 3 - 24, about 261; ten make 4 columns with
        // cells of 856 / 4 - 24 = 190. The count comes after the tiles are added, and includes
        // those whose picture failed to load.
        _grid.Columns = _tiles.Keys.Count(key => key.Type == type) > MostInThreeColumns ? 4 : 3;
        _grid.Cell = new((Width + Spacing) / _grid.Columns - Spacing);
        _scrollArea.StopMovement();
        _scrollArea.NormalizedPosition = new(0, 1);
        RefreshSelection();
    }

    /// <summary>Shows what the player has now.</summary>
    public void OnCosmeticsChanged()
    {
        ClearTiles();
        _selection.Refresh();
        ShowTab(CurrentTab);
        SignalBus.Get<CredentialsCosmeticPreviewChangedSignal>().Invoke(this);
    }

    /// <summary>Picks an icon by its number.</summary>
    public void Select(int id) => SelectCosmetic(CosmeticType.AvatarIcon, id == PlayerCredentialsService.SocialImageId ? LegacyCosmetics.Facebook : LegacyCosmetics.Icon(id));

    /// <summary>
    /// Ignores a kind whose tab isn't open. The controller refuses an item that the player lacks or
    /// has already picked, and then no signal goes out.
    /// </summary>
    public void SelectCosmetic(CosmeticType type, string id)
    {
        if (type != CurrentTab || !_selection.Select(type, id))
            return;
        RefreshSelection();
        SignalBus.Get<CredentialsCosmeticPreviewChangedSignal>().Invoke(this);
    }

    protected override void OnDestroy() => Deactivate();

    private void LogIn()
    {
        // Stays off until the next Initialize, so a login can't be started twice from here.
        _socialButton.Interactable = false;
        SignalBus.Get<AuthButtonLoginSignal>().Invoke(AuthProviders.Facebook, SocialProfileAnalyticsService.SocialProfileSource);
    }

    private void AddTile(string id)
    {
        var type = CurrentTab;
        // A known tile is lit again instead of rebuilt, unless its picture failed; the face behind
        // it may have changed since.
        if (_tiles.TryGetValue((type, id), out var known))
        {
            (known.Active, known.FramePreviewBackground) = (!known.LoadFailed, Face);
            return;
        }

        var cosmetics = _credentials.Cosmetics;
        // A frame without an asset gets no tile. Other kinds do: the tile of the empty badge needs
        // no asset, and the rest hide themselves once loading fails.
        var asset = cosmetics.GetAsset(id);
        if (asset == null && type == CosmeticType.AvatarFrame)
            return;

        // Drawing many pictures for the first time takes a while, so each row has a frame of its own.
        var row = _tiles.Keys.Count(key => key.Type == type) / LoadedTogether;
        var tile = new GoldenTournamentIconDisplayer(id.Length > 0 ? id : "None") { FramePreviewBackground = Face, LoadDelay = row };
        _tiles.Add((type, id), tile);
        _grid.Add(tile);
        // Not awaited, so the tab appears at once. If ClearTiles destroys the tile meanwhile, the
        // tile itself drops the late result.
        tile.InitializeCosmeticAsync(asset, cosmetics.CanSelect(type, id), AvatarIconsContainerSo.Shipped.GetIconSo(0), id, sprite: null, type).Forget();
    }

    private void RefreshSelection()
    {
        // Compares with the id that is displayed for the draft, which may differ from the drafted
        // one. Null becomes the empty id, which marks the tile for no badge.
        var shown = _credentials.Cosmetics.GetDisplayId(CurrentTab, GetDraftId(CurrentTab)) ?? "";
        foreach (var ((type, id), tile) in _tiles)
            tile.SetSelected(type == CurrentTab && id == shown);
    }

    private void ClearTiles()
    {
        foreach (var tile in _tiles.Values)
        {
            tile.Active = false;
            tile.Destroy();
        }

        _tiles.Clear();
    }

    /// <summary>
    /// The signal is shared by all tiles on the bus, so only a tile that this panel holds under the
    /// same key counts.
    /// </summary>
    private void OnCosmeticSelected(GoldenTournamentIconDisplayer tile, CosmeticType type, string id)
    {
        if (_tiles.GetValueOrDefault((type, id)) == tile)
            SelectCosmetic(type, id);
    }
}
