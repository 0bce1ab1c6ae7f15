using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Home.Profile.Editing;

/// <summary>One item of the player's wardrobe. One that the player does not have yet carries a lock.</summary>
public sealed class GoldenTournamentIconDisplayer : Button
{
    private readonly MouldPicture _picture = new();
    private readonly AsyncImage _image = new("Item") { AnchorMin = new(0.187f), AnchorMax = new(0.813f), Offset = new(0, 6) };
    private readonly Picture _face = new(null, "Face") { AnchorMin = new(0.187f), AnchorMax = new(0.813f), Offset = new(0, 6) };
    private readonly Badge _checkmark = Badge.WithIcon("icons/check", Palette.Green);
    private readonly CosmeticType _type;

    /// <param name="onPicked">Called for an item that the player has.</param>
    public GoldenTournamentIconDisplayer(CosmeticType type, string id, bool isSelectable, Action onPicked) : base(id.Length > 0 ? id : "None")
    {
        _type = type;
        (_checkmark.Anchor, _checkmark.Offset, _checkmark.Active) = (Side.TopRight, new(-14, -14), false);
        var border = new Picture("frames/normal", "WhiteBorder") { AnchorMin = new(0.12f), AnchorMax = new(0.88f), Offset = new(0, 6) };
        switch (type)
        {
            case CosmeticType.AvatarIcon:
                Content = [_image, border];
                break;
            case CosmeticType.AvatarFrame:
                // As much larger than the border as on a player's picture.
                (_image.AnchorMin, _image.AnchorMax) = (new(0.077f, 0.038f), new(0.923f, 0.884f));
                Content = [_face, border, _image];
                break;
            default:
                Add(_image);
                break;
        }

        if (id.Length == 0)
            Add(new Label(Text.Of("NO_BADGE")) { Inset = new(12, 12, 0, 12), Style = Lettering.OneLine(44), Color = Palette.Lilac });
        if (!isSelectable)
        {
            _image.Alpha = 0.6f;
            var padlock = Badge.WithIcon("icons/lock", Palette.Mist);
            (padlock.Anchor, padlock.Offset) = (Side.TopRight, new(-14, -14));
            Add(padlock);
        }

        Add(_checkmark);
        Clicked += isSelectable ? onPicked : TellLocked;
    }

    /// <summary>Its picture can't be had, so there is nothing to choose.</summary>
    public bool LoadFailed { get; private set; }

    public bool IsSelected { get => _checkmark.Active; set => _checkmark.Active = value; }

    /// <summary>The picture on which frames are tried on.</summary>
    public string Face { set => _face.Art = value; }

    public async Task InitializeCosmeticAsync(IAsset? asset)
    {
        LoadFailed = asset == null || !await CosmeticAvatarView.For(_image).ShowItemAsync(asset, _type);
        if (LoadFailed && !IsDestroyed)
            Active = false;
    }

    protected override void Draw(Painter painter) => _picture.Draw(painter, IsSelected ? Moulds.ChosenCard : Moulds.Card, Rect);

    private void TellLocked()
    {
        this.PunchScale(new(-0.06f, 0.06f, 0), 0.35f, swings: 4).Unscaled();
        SignalBus.Get<WarningSignal>().Invoke(new("COSMETIC_LOCKED"));
    }
}
