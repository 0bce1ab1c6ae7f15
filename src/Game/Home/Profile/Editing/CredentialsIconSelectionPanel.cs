using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.SocialLogin;

namespace Oravine.Game.Home.Profile.Editing;

/// <summary>The player's wardrobe: icons, frames or badges. What is picked is only a draft.</summary>
public sealed class CredentialsIconSelectionPanel : Component
{
    private const int Columns = 4;
    private const float Spacing = 24;
    private const float Cell = 190;
    private const float SocialHeight = 128;

    private readonly Subscriptions _subscriptions = new();
    private readonly float _height;
    private readonly Dictionary<(CosmeticType Type, string Id), GoldenTournamentIconDisplayer> _tiles = [];
    private readonly Grid _grid = new(new(Cell), new(Spacing)) { Columns = Columns, Padding = new(12, 16) };
    private CredentialsCosmeticsSelectionController? _selection;
    private IPlayerCredentialsService? _credentials;

    public CredentialsIconSelectionPanel(float height)
    {
        _height = height;
        Area = new() { Size = new(Columns * (Cell + Spacing) - Spacing + 24, height), Content = [_grid, this] };
        SocialButton = new(Text.Of("SIGN_IN_WITH", "", $"{AuthProviders.Facebook}"), LogIn, icon: "icons/login") { Size = new(820, SocialHeight), Active = false };
    }

    /// <summary>Another item was picked, or what the player has changed.</summary>
    public event Action? PreviewChanged;

    public ScrollArea Area { get; }

    /// <summary>Stands above the faces and brings one more: the player's own picture.</summary>
    public SmallButton SocialButton { get; }

    /// <summary>Whether the player may sign in here.</summary>
    public bool OffersSocialLogin { get; private set; }

    public CosmeticType CurrentTab { get; private set; }

    public IReadOnlyDictionary<CosmeticType, string> Changes => _selection!.Changes;

    public int SelectedIconId => _selection!.SelectedIconId;

    private string Face => $"avatars/{CredentialsUtils.ReplaceIconIdWithDefault(SelectedIconId)}";

    /// <param name="preserveDraft">Keeps what was picked, and the tab.</param>
    public void Initialize(IPlayerCredentialsService credentials, bool preserveDraft)
    {
        Deactivate();
        _subscriptions.On(SignalBus.Get<PlayerCosmeticsChangedSignal>(), OnCosmeticsChanged);
        ClearTiles();
        if (_credentials != credentials)
            (_credentials, _selection) = (credentials, new(credentials));
        _selection!.Initialize(preserveDraft);
        SocialButton.Interactable = true;
        OffersSocialLogin = credentials.SocialProfileEnabled
            && ServiceLocator.Get<IAuthService>()?.CanLogin(AuthProviders.Facebook) == true
            && ServiceLocator.Get<IConfigDefaultsService>()?.GetToggle("edit_profile_fb_login", false) == true;
        ShowTab(preserveDraft ? CurrentTab : CosmeticType.AvatarIcon);
    }

    public string? GetDraftId(CosmeticType type) => _selection?.GetDraftId(type);

    public void ShowTab(CosmeticType type)
    {
        CurrentTab = type;
        SocialButton.Active = OffersSocialLogin && type == CosmeticType.AvatarIcon;
        Area.Size = Area.Size with { Y = SocialButton.Active ? _height - SocialHeight - Spacing : _height };
        foreach (var tile in _tiles.Values)
            tile.Active = false;
        if (type == CosmeticType.AvatarBadge)
            ShowTile("");
        foreach (var item in _credentials!.Cosmetics.GetItems(type))
        {
            if (item.Id != LegacyCosmetics.NormalFrame)
                ShowTile(item.Id);
        }

        Area.StopMovement();
        Area.NormalizedPosition = new(0, 1);
        RefreshSelection();
    }

    public void SelectCosmetic(CosmeticType type, string id)
    {
        if (type != CurrentTab || !_selection!.Select(type, id))
            return;
        RefreshSelection();
        PreviewChanged?.Invoke();
    }

    /// <summary>Stops following the player's cosmetics. What is shown stays while the surroundings fade.</summary>
    public void Deactivate() => _subscriptions.Clear();

    protected override void OnDestroy() => Deactivate();

    private void LogIn()
    {
        SocialButton.Interactable = false;
        SignalBus.Get<AuthButtonLoginSignal>().Invoke(AuthProviders.Facebook, "edit_profile");
    }

    private void ShowTile(string id)
    {
        var type = CurrentTab;
        if (_tiles.TryGetValue((type, id), out var known))
        {
            (known.Active, known.Face) = (!known.LoadFailed, Face);
            return;
        }

        var cosmetics = _credentials!.Cosmetics;
        var asset = cosmetics.GetAsset(id);
        if (asset == null && type == CosmeticType.AvatarFrame)
            return;

        var tile = new GoldenTournamentIconDisplayer(type, id, cosmetics.CanSelect(type, id), () => SelectCosmetic(type, id)) { Face = Face };
        _tiles.Add((type, id), tile);
        _grid.Add(tile);
        if (id.Length > 0)
            Fill(tile, asset, afterFrames: _grid.Children.Count / Columns).Forget();
    }

    // Drawing many pictures for the first time takes a while, so each row has a frame of its own.
    private static async Task Fill(GoldenTournamentIconDisplayer tile, IAsset? asset, int afterFrames)
    {
        await Wait.Frames(afterFrames);
        if (!tile.IsDestroyed)
            await tile.InitializeCosmeticAsync(asset);
    }

    private void RefreshSelection()
    {
        var shown = _credentials!.Cosmetics.GetDisplayId(CurrentTab, GetDraftId(CurrentTab)) ?? "";
        foreach (var ((type, id), tile) in _tiles)
            tile.IsSelected = type == CurrentTab && id == shown;
    }

    private void ClearTiles()
    {
        foreach (var tile in _tiles.Values)
            tile.Destroy();
        _tiles.Clear();
    }

    private void OnCosmeticsChanged()
    {
        ClearTiles();
        _selection!.Refresh();
        ShowTab(CurrentTab);
        PreviewChanged?.Invoke();
    }
}
