/*
 * Draws one wardrobe item as a button and loads its picture in the background. Both initialisers
 * start with Reset, which empties the tile and raises a version number; a load that finishes under
 * an older number is dropped, so a tile can be reused or destroyed at any time. Once a cosmetic is
 * shown, the artwork that belongs to its chosen state is looked up and tied to SetSelected. A
 * press on a selectable tile runs the stored pick action, while a locked one only shakes.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Home.Profile.Editing;

/// <summary>One item of the player's wardrobe. One that the player does not have yet carries a lock.</summary>
public sealed class GoldenTournamentIconDisplayer : Button
{
    private static readonly Color UnselectableBackgroundColor = Color.Hex("#D6D6D6");
    private static readonly Color UnselectableIconColor = Color.Hex("#B9B9B9").WithAlpha(78 / 255f);
    private static readonly Color LockedBadgeTint = Color.Hex("#8C8C8C");

    private readonly MouldPicture _card = new();
    private readonly Picture _background = new(null, "Background") { AnchorMin = new(0.13f, 0.176f), AnchorMax = new(0.87f, 0.916f) };
    private readonly Picture _backgroundBorder = new("frames/normal", "Border") { AnchorMin = new(-0.107f), AnchorMax = new(1.107f) };
    private readonly AsyncImage _iconImage = new("Item") { AnchorMin = new(0.187f), AnchorMax = new(0.813f), Offset = new(0, 6) };
    private readonly Picture _iconBorder = new("frames/normal", "Border") { AnchorMin = new(0.12f), AnchorMax = new(0.88f), Offset = new(0, 6) };
    private readonly Slot _avatarContent = FramePlace("Content");
    private readonly Slot _frameParent = FramePlace("Frame");
    private readonly Slot _badgePreviewParent = new("Badge") { AnchorMin = new(0.187f), AnchorMax = new(0.813f), Offset = new(0, 6) };
    private readonly Label _none = new(Text.Of("NO_BADGE")) { Inset = new(12, 12, 0, 12), Style = Lettering.OneLine(44), Color = Palette.Lilac };
    private readonly Badge _checkmark = InCorner("icons/check", Palette.Green);
    private readonly Badge _lockedImage = InCorner("icons/lock", Palette.Mist);
    /// <summary>
    /// Parts of the loaded item that are visible only while the tile is chosen. Empty for items
    /// without such parts, which have just the check mark and the card.
    /// </summary>
    private List<SceneObject> _selectionArtwork = [];
    /// <summary>
    /// Set by whichever initialiser ran last; until then a press does nothing.
    /// </summary>
    private Action _pick = () => { };
    private bool _isSelectable;
    /// <summary>
    /// Number of the latest Reset. A load remembers the number it began with and compares it after
    /// each wait.
    /// </summary>
    private int _requestVersion;

    public GoldenTournamentIconDisplayer(string name) : base(name)
    {
        _background.Add(_backgroundBorder);
        _avatarContent.Add(_background);
        Content = [_avatarContent, _iconImage, _iconBorder, _frameParent, _badgePreviewParent, _none, _checkmark, _lockedImage];
        Clicked += OnClick;
    }

    /// <summary>Its picture can't be had, so there is nothing to choose.</summary>
    public bool LoadFailed { get; private set; }

    public bool IsSelected => _checkmark.Active;

    /// <summary>The picture on which frames are tried on.</summary>
    public string? FramePreviewBackground
    {
        get;
        set
        {
            // The value is kept in any case, but becomes the visible background only on a frame's
            // tile, which is recognised by its active border.
            field = value;
            if (_backgroundBorder.Active)
                _background.Art = value;
        }
    }

    /// <summary>How many frames its item waits before it is loaded.</summary>
    public int LoadDelay { get; init; }

    private CosmeticAvatarView Overlay => CosmeticAvatarView.For(_iconImage, _avatarContent, _badgePreviewParent, _frameParent);

    /// <summary>Ends when the item is shown, or can't be.</summary>
    /// <param name="sprite">A ready picture in the place of an asset.</param>
    public async Task InitializeCosmeticAsync(IAsset? asset, bool selectable, AvatarIconSo icons, string cosmeticId, Sprite? sprite, CosmeticType type)
    {
        var version = Reset(type, selectable, icons);
        _pick = () => SignalBus.Get<CredentialsCosmeticSelectedSignal>().Invoke(this, type, cosmeticId);
        // A tile with neither asset nor sprite shows no image, not even for the moment before it
        // is found to have failed.
        _iconImage.Active = asset != null || sprite != null;
        _none.Active = type == CosmeticType.AvatarBadge && cosmeticId.Length == 0;
        // The tile for no badge is complete with its label. LoadFailed stays false, so the panel
        // keeps showing it although it has no asset.
        if (_none.Active)
            return;
        if (sprite != null)
        {
            _iconImage.Show(sprite);
            return;
        }

        // Only asset loads are spread over frames; a ready sprite has been shown by now.
        if (asset != null && LoadDelay > 0)
            await Wait.Frames(LoadDelay);
        // The version is tested after the delay, so a load that nobody wants any more isn't even
        // started.
        var isShown = asset != null && IsCurrent(version) && await Overlay.ShowItemAsync(asset, type);
        // Tested again, because the tile may have been reset or destroyed during the load. After
        // this, a failure hides the tile, but success doesn't show it: if its tab was left
        // meanwhile, it stays hidden.
        if (!IsCurrent(version))
            return;
        (LoadFailed, Active) = (!isShown, Active && isShown);
        if (!isShown)
            return;
        // Possible only now, since the artwork is part of the loaded item. Each kind is searched
        // in the place where it is shown.
        ConfigureSelectionArtwork(type switch { CosmeticType.AvatarBadge => _badgePreviewParent, CosmeticType.AvatarFrame => _frameParent, _ => _iconImage });
        if (type == CosmeticType.AvatarBadge)
            ConfigureBadgeAppearance();
    }

    /// <summary>Shows a numbered icon.</summary>
    public void Initialize(int id, bool isSelectable, AvatarIconSo avatarIconSo, CredentialsIconSelectionPanel iconSelectionPanel)
    {
        // Must come before the colour below, because it sets the icon to white.
        Reset(CosmeticType.AvatarIcon, isSelectable, avatarIconSo);
        _pick = () => iconSelectionPanel.Select(id);
        _iconImage.Color = isSelectable ? Color.White : UnselectableIconColor;
        _iconImage.Load(QiroApplication.RootContainer.Resolve<IPlayerIconService>().GetPlayerAvatarAsset(id));
    }

    /// <summary>
    /// Locked tiles stay pressable so that they can answer with a shake; no signal leaves them.
    /// </summary>
    public void OnClick()
    {
        if (_isSelectable)
            _pick();
        else
            this.PunchScale(new(-0.06f, 0.06f, 0), 0.35f, swings: 4).Unscaled();
    }

    public void Select() => SetSelected(true);

    public void Deselect() => SetSelected(false);

    public void SetSelected(bool selected)
    {
        _checkmark.Active = selected;
        _selectionArtwork.ForEach(artwork => artwork.Active = selected);
    }

    protected override void Draw(Painter painter) => _card.Draw(painter, IsSelected ? Moulds.ChosenCard : Moulds.Card, Rect);

    // As much larger than the border as on a player's picture.
    private static Slot FramePlace(string name) => new(name) { AnchorMin = new(0.077f, 0.038f), AnchorMax = new(0.923f, 0.884f), Offset = new(0, 6) };

    private static Badge InCorner(string icon, Color color)
    {
        var badge = Badge.WithIcon(icon, color);
        (badge.Anchor, badge.Offset) = (Side.TopRight, new(-14, -14));
        return badge;
    }

    /// <summary>
    /// The first test covers a tile destroyed during a load, the second one that was given another
    /// item.
    /// </summary>
    private bool IsCurrent(int version) => !IsDestroyed && version == _requestVersion;

    /// <summary>Empties the tile for an item of this kind. A load that is under way counts no more.</summary>
    private int Reset(CosmeticType type, bool isSelectable, AvatarIconSo icons)
    {
        UseTileSelectionArtwork();
        Overlay.Clear();
        _iconImage.Unload();
        var isFrame = type == CosmeticType.AvatarFrame;
        // Frames keep their colour even when locked and show only the padlock. A locked icon turns
        // grey and gets the grey background.
        var isInColour = isFrame || isSelectable;
        (LoadFailed, Active, _isSelectable) = (false, true, isSelectable);
        (_background.Active, _background.Art) = (type != CosmeticType.AvatarBadge, isFrame ? FramePreviewBackground : icons.spriteBackground);
        _background.Color = isInColour ? Color.White : UnselectableBackgroundColor;
        (_iconImage.Active, _iconImage.Color, _iconImage.IsGrey) = (true, Color.White, !isInColour);
        (_backgroundBorder.Active, _iconBorder.Active) = (isFrame, type == CosmeticType.AvatarIcon);
        (_none.Active, _lockedImage.Active) = (false, !isSelectable);
        // The new item starts unchosen; whoever fills the tile has to mark it again.
        Deselect();
        // Raising the number is what makes earlier loads stale, so the caller must keep the
        // returned one for its own checks.
        return ++_requestVersion;
    }

    // The background comes back first: it may lie inside a frame that is about to go.
    private void UseTileSelectionArtwork()
    {
        _background.SetParent(_avatarContent, keepWorld: false);
        UseArtwork([]);
    }

    private void ConfigureSelectionArtwork(Element parent)
    {
        // Inactive objects are included, since such artwork may be hidden until the item is
        // chosen.
        var found = parent.GetAllBelow<CosmeticSelectionArtwork>(inactive: true).ToList();
        if (found.Count == 0)
            return;
        // What shines around a chosen frame lies behind the face, and the frame itself before it.
        if (parent == _frameParent)
        {
            // Uses the last artwork found: the face moves to its owner and takes the index right
            // after it, so for an artwork at index 2 the face goes to 3.
            _background.SetParent(found[^1].Owner, keepWorld: false);
            _background.SiblingIndex = found[^1].Artwork.SiblingIndex + 1;
        }

        UseArtwork(found.ConvertAll(artwork => artwork.Artwork));
    }

    /// <summary>
    /// The old parts are hidden before they are let go, as nothing here could reach them later. The
    /// present state is then applied to the new ones, because the tile may have been chosen while
    /// it was loading.
    /// </summary>
    private void UseArtwork(List<SceneObject> artwork)
    {
        _selectionArtwork.ForEach(old => old.Active = false);
        _selectionArtwork = artwork;
        SetSelected(IsSelected);
    }

    /// <summary>
    /// Runs after loading, when the badge's pictures exist. Both cases are written out, so a tile
    /// reused for a badge the player has loses the grey of a locked one.
    /// </summary>
    private void ConfigureBadgeAppearance()
    {
        _badgePreviewParent.IsGrey = !_isSelectable;
        foreach (var picture in _badgePreviewParent.GetAllBelow<Picture>(inactive: true))
            picture.Color = _isSelectable ? Color.White : LockedBadgeTint;
    }
}
