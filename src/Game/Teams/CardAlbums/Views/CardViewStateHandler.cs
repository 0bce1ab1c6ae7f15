using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Teams.CardAlbums.Views;

public enum CardState { ActiveCard, DisabledCard, DisabledWithFrameCard, ActiveGoldCard, DisabledGoldCard }

/// <summary>The parts of a card's face, and which of them each state shows.</summary>
internal sealed class CardViewStateHandler : Element
{
    private static readonly Mould Frame = Moulds.Card with { Radius = 30, Lip = 12 };
    private static readonly Mould GoldenFrame = Moulds.GoldFrame with { Radius = 30, Lip = 12, Drop = 0, Blur = 22, DropColor = Palette.Yellow.WithAlpha(0.8f) };
    private static readonly Mould Hollow = new(Color.Hex("#D2C6F2"), Color.Hex("#DED4F8")) { Radius = 30 };
    private static readonly Mould FramedHollow = Hollow with { Rim = 10, Drop = 8, Blur = 10 };
    private static readonly Mould GoldenHollow = new(Color.Hex("#F3D98B"), Color.Hex("#F8E6AE")) { Radius = 30, Outline = 4, OutlineColor = Tone.Yellow.Lip };
    private static readonly Vector2 ArtSize = new(252, 294);

    private readonly Plate _frame = new(Frame, "Frame") { Inset = default };
    private readonly Picture _dashes = new("album/hollow", "Missing") { Inset = default };
    private readonly AsyncImage _art = new("Art") { Dock = Side.Top, Offset = new(0, -16), Size = ArtSize };
    private readonly Plate _veil = new(new(Color.Hex("#F3D98B").WithAlpha(0.72f)), "Veil") { Dock = Side.Top, Offset = new(0, -16), Size = ArtSize };
    private readonly Picture _gems = new("album/golden-gems", "Gems") { Inset = new(-16) };
    private readonly Plate _ribbon = new(Frame, "Ribbon") { Dock = Side.Bottom, Offset = new(0, 20), Size = new(300, 64) };
    private readonly Label _name = new(name: "Name") { Dock = Side.Bottom, Offset = new(0, 26), Size = new(268, 60) };
    private readonly Picture[] _stars;
    private IAsset? _asset;
    private Task _loading = Task.CompletedTask;

    public CardViewStateHandler(int maxRarity) : base("Face")
    {
        Inset = default;
        _stars = [.. Enumerable.Range(0, maxRarity).Select(_ => new Picture(name: "Star") { Anchor = Side.Top, Size = new(64) })];
        Content = [_frame, _dashes, _art, _veil, _gems, _ribbon, _name, .. _stars];
    }

    public CardState State { get; private set; }

    private bool IsOwned => State is CardState.ActiveCard or CardState.ActiveGoldCard;

    public void PlayState(CardType type, bool isOwned) => Play((type, isOwned) switch
    {
        (CardType.Rare, true) => CardState.ActiveGoldCard,
        (CardType.Rare, false) => CardState.DisabledGoldCard,
        (_, true) => CardState.ActiveCard,
        _ => CardState.DisabledCard,
    });

    /// <summary>A missing golden card shows its picture through a veil; a missing common one keeps it secret.</summary>
    public void Play(CardState state)
    {
        State = state;
        _frame.Mould = state switch
        {
            CardState.ActiveCard => Frame,
            CardState.ActiveGoldCard => GoldenFrame,
            CardState.DisabledWithFrameCard => FramedHollow,
            CardState.DisabledGoldCard => GoldenHollow,
            _ => Hollow,
        };
        (_veil.Active, _gems.Active, _ribbon.Active) = (state == CardState.DisabledGoldCard, state == CardState.ActiveGoldCard, IsOwned);
        _art.Active = IsOwned || _veil.Active;
        _dashes.Active = !_art.Active;
    }

    /// <summary>A rarity that the frame has no room for shows no stars.</summary>
    public void UpdateRarity(int rarity)
    {
        foreach (var (index, star) in _stars.Index())
        {
            star.Active = index < rarity && rarity <= _stars.Length;
            (star.Art, star.Offset) = (IsOwned ? "icons/star" : "album/star-pale", new((index - (rarity - 1) / 2f) * 51, -2));
        }
    }

    public void ShowName(Text name, Tone tone)
    {
        _name.Text = name;
        _ribbon.Mould = new(tone) { Radius = 14, Lip = 8, Light = 4, Outline = 0 };
        (_name.Style, _name.Color) = IsOwned ? (Lettering.On(tone, 37), Color.White) : (Lettering.Heavy(35), _veil.Active ? Palette.Umber : Palette.Violet);
    }

    /// <summary>A picture that is not seen is not fetched, nor one that is there already.</summary>
    public Task LoadArt(IAsset? asset)
    {
        var wanted = _art.Active ? asset : null;
        if (!Equals(wanted, _asset))
            (_asset, _loading) = (wanted, _art.LoadAsync(wanted));
        return _loading;
    }
}
